/*
 * A reading passed in here changes no state and causes no repaint.
 */
#include "host/rack-view/PreampView.h"

namespace Vantor::Mirel
{

void PreampView::updateMeter (const MeterReading&) {}

}
