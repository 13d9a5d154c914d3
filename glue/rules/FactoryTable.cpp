#include "glue/rules/FactoryTable.h"

namespace Vantor
{

SideEffectFactoryTable buildFactoryTable() { return {}; }

}
