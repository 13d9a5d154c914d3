/*
 * Simulates audio interfaces in memory, so that tests can play both the hardware and its user.
 * StandInService owns the interfaces and tells its listeners when one comes or goes, and each
 * interface makes its properties in createProperty(). A property holds two values: onInterface is
 * what the hardware has, and the inherited value is the program's cached copy, which refresh()
 * brings up to date. setValue() changes both and logs the write, while report() changes only the
 * hardware's side and notifies.
 */
#pragma once

#include "rack/audio-system/AudioChannelGroup.h"
#include "rack/audio-system/AudioSystem.h"
#include "rack/audio-system/MixerInputChannel.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Vantor::Rack::Test
{

/** A property whose interface is a few members. */
template <typename Value, typename Base = AudioProperty<Value>>
class StandInProperty : public Base
{
public:
    StandInProperty (const PropertyAddress& where, Value initial) : Base (where), onInterface (std::move (initial)) {}

    /* Succeeds even while isThere is false: the property then counts as current but not available.
       Until the first call, the initial value is only in onInterface. */
    bool refresh() override
    {
        this->value = copyOf (onInterface);
        this->available = isThere;
        return this->isCurrent = true;
    }

    void setValue (Value newValue) override
    {
        /* Value may be a unique_ptr, so the log and the interface each get a copy before the
           original is moved into the base. */
        written.push_back (copyOf (newValue));
        onInterface = copyOf (newValue);
        Base::setValue (std::move (newValue));
    }

    /** Somebody else changes it on the interface. */
    void report (Value newValue)
    {
        /* The new value has to be in place and the cached one invalidated before the handlers run,
           or a handler that reads the property could get the old value. Nothing is added to
           written, which holds only the program's own writes. */
        onInterface = std::move (newValue);
        this->invalidate();
        this->notifyChangeHandlers();
    }

    Value onInterface;
    bool isThere = true;
    std::vector<Value> written;

private:
    /* A unique_ptr can't be copied, so what it points to is cloned, and null stays null. The
       constexpr branch keeps the plain return from being compiled for such types. */
    static Value copyOf (const Value& original)
    {
        if constexpr (std::is_copy_constructible_v<Value>)
            return original;
        else
            return original != nullptr ? original->clone() : nullptr;
    }
};

using StandInDictionary = StandInProperty<std::unique_ptr<Encodable>>;

/** An interface with six inputs, "Analog In 1" to "Analog In 6", of which the first two are a pair. Only the first
    four have a preamp, and the last is no input of the master mix.
*/
class StandInInterface final : public AudioDevice
{
public:
    explicit StandInInterface (std::string model = "VantorThunderboltDevice:Fennick4x6") : name ({}, std::move (model)) {}

    AudioChannel& channel (int index) { return *getChannelsOfFirstGroup().at (static_cast<size_t> (index)); }

    /** A property of a channel, or with the index -1 of the whole interface. */
    template <typename Value>
    auto& get (int index, std::int32_t selector)
    {
        using Base = std::conditional_t<std::is_same_v<Value, int>, InputSelectionProperty, AudioProperty<Value>>;
        /* The property has to exist, which inputSelection, for one, does not on the indices 4 and
           5. Value has to match the type that createProperty() chose, or the cast throws
           std::bad_cast. */
        auto* property = index < 0 ? getProperty<Value> ({ .selector = selector }) : channel (index).getProperty<Value> (selector);
        return dynamic_cast<StandInProperty<Value, Base>&> (*property);
    }

    StandInDictionary& dictionary (int index, std::int32_t selector) { return get<std::unique_ptr<Encodable>> (index, selector); }

    AudioProperty<std::string>* getNameProperty() override { return &name; }
    std::vector<AudioChannelGroup*> getChannelGroups() override { return { &inputs }; }

    std::vector<std::unique_ptr<AudioChannel>> getChannels (int) override
    {
        std::vector<std::unique_ptr<AudioChannel>> channels;

        for (int i = 0; i < 5; ++i)
            channels.push_back (std::make_unique<MasterMixerInputChannel> (true, i, *this, 1));

        channels.push_back (std::make_unique<AudioChannel> (true, 5, *this));
        return channels;
    }

private:
    /** A channel is linked while its configuration names it. */
    struct Configuration final : StandInDictionary
    {
        using StandInDictionary::StandInDictionary;

        void setValue (std::unique_ptr<Encodable> newValue) override
        {
            /* The base runs first and puts a copy into onInterface, and isLinked is then added to
               that copy alone. Neither written nor the cached value has it, so the cache is
               invalidated for the next read to fetch it. A dictionary with "Channel Index" gives
               true, one without it false. newValue must be a dictionary and not null. */
            StandInDictionary::setValue (std::move (newValue));
            auto& held = dynamic_cast<EncodableDictionary&> (*onInterface);
            held.setBool ("isLinked", held.find ("Channel Index") != nullptr);
            invalidate();
        }
    };

    struct Selection final : StandInProperty<int, InputSelectionProperty>
    {
        explicit Selection (const PropertyAddress& where) : StandInProperty (where, 10)
        {
            for (const auto& [identifier, text] : { std::pair { 10, "Mic" }, { 15, "" }, { 20, "Line" }, { 30, "Inst" } })
                choices.push_back ({ identifier, std::make_unique<StandInProperty<std::string>> (where, text) });
        }
    };

    std::unique_ptr<AudioPropertyBase> createProperty (const PropertyAddress& address) override
    {
        using namespace Selector;

        /* The low 16 bits hold the channel's number, which counts from 1 where channel() counts
           from 0: channel (0) is "Analog In 1". */
        const auto number = address.element & 0xffff;
        /* The type of the initial value decides the type of the property, so 0.0 makes one of
           double and false one of bool. Changing a literal here also changes what get() must be
           asked for. */
        const auto make = [&]<typename Value> (Value value) -> std::unique_ptr<AudioPropertyBase> {
            return std::make_unique<StandInProperty<Value>> (address, std::move (value));
        };

        switch (address.selector)
        {
            case rackConfiguration:
                return std::make_unique<Configuration> (address, nullptr);
            case partialRackState:
            case effectUpdate:
            case dspProgramStore:
                return make (EncodableDictionary().clone());
            case channelName:
                return make ("Analog In " + std::to_string (number));
            case analogKind:
                return make (VantorChannelIsAnalogType { 0 });
            case mixerFaderLevel:
            case mixerPan:
            case inputGain:
                return make (0.0);
            case stereoPairLink:
                return make (number <= 2);
            case effectsAvailable:
                return make (true);
            case inputSelection:
                return number <= 4 ? std::make_unique<Selection> (address) : nullptr;
            case inputGainRange:
                return number <= 4 ? make (minMaxRange { .minimum = -10.0, .maximum = 60.0 }) : nullptr;
            case phantomPower:
            case highPassFilter:
                return number <= 4 ? make (false) : nullptr;
            default:
                /* A selector without a case of its own still gets a property, a false one, and not
                   null. */
                return make (false);
        }
    }

    StandInProperty<std::string> name;
    AudioChannelGroup inputs { 0, *this };
};

/** Stands in for the audio-system service, which neither Windows nor Linux has. */
class StandInService final : public AudioSystem
{
public:
    StandInInterface& plugIn (std::unique_ptr<StandInInterface> device = std::make_unique<StandInInterface>())
    {
        /* The interface joins the list before the listeners hear of it, so the devices they are
           handed include it. The returned reference outlasts growth of the vector, which holds
           only pointers. */
        auto& added = *interfaces.emplace_back (std::move (device));

        for (auto* listener : listeners)
            if (listener->acceptsDevice (&added))
                listener->devicesAdded ({ &added }, acceptedBy (*listener, getDevices()));

        return added;
    }

    /** Hands the interface back, with all its properties. */
    std::unique_ptr<StandInInterface> unplug (int position = 0)
    {
        /* Moving the pointer out leaves a null entry, which is erased before getDevices() lists
           the rest. removed keeps the interface alive while the listeners are told, and plugging
           it in again brings back its properties as they were. */
        auto removed = std::move (interfaces.at (static_cast<size_t> (position)));
        interfaces.erase (interfaces.begin() + position);

        for (auto* listener : listeners)
            if (listener->acceptsDevice (removed.get()))
                listener->devicesRemoved ({ removed.get() }, acceptedBy (*listener, getDevices()));

        return removed;
    }

    Devices getDevices() override
    {
        Devices devices;

        for (const auto& device : interfaces)
            devices.push_back (device.get());

        return devices;
    }

private:
    void start() override {}

    std::vector<std::unique_ptr<StandInInterface>> interfaces;
};

}
