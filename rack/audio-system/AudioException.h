#pragma once

#include <exception>
#include <string>
#include <utility>

namespace Vantor::Rack
{

/** Thrown when the audio-system service breaks its contract. */
class AudioException : public std::exception
{
public:
    explicit AudioException (std::string messageToUse) : message (std::move (messageToUse)) {}

    const char* what() const noexcept override { return message.c_str(); }
    virtual std::string getMessage() const { return message; }

private:
    std::string message;
};

}
