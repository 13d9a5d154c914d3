@echo off
rem Copies the plug-ins to where DAWs and VantorMirel look for them, and writes VantorMirel's list of effects.
setlocal

rem Started by a 32-bit program, the script would be shown that program's folders.
if defined ProgramW6432 set "ProgramFiles=%ProgramW6432%"
if defined CommonProgramW6432 set "CommonProgramFiles=%CommonProgramW6432%"

set "here=%~dp0"
set "vst3=%CommonProgramFiles%\VST3"
set "vst2=%ProgramFiles%\VSTPlugins"
set "effects=%ProgramFiles%\Vantor\Plug-Ins\VST"

if not exist "%here%plugin-host.exe" goto notUnpacked

mkdir "%effects%" 2> nul
copy /y "%here%LICENSE" "%effects%\..\LICENSE.txt" > nul 2> nul
if errorlevel 1 goto noRights

rem An older VST3 plug-in can be a single file. It would be in the way of the folder that replaces it.
pushd "%here%VST3"
for /d %%p in (*) do if not exist "%vst3%\%%p\*" del /f /q "%vst3%\%%p" 2> nul
popd

xcopy "%here%VST3" "%vst3%" /e /i /q /y > nul
if errorlevel 1 goto notCopied
echo The VST3 plug-ins are in "%vst3%".

xcopy "%here%VST2" "%vst2%" /i /q /y > nul
if errorlevel 1 goto notCopied
echo The VST2 plug-ins are in "%vst2%".

xcopy "%here%VST2" "%effects%" /i /q /y > nul
if errorlevel 1 goto notCopied
del "%effects%\VantorMirel.dll"
xcopy "%here%Print" "%effects%" /i /q /y > nul
if errorlevel 1 goto notCopied
echo VantorMirel's effects and their Print builds are in "%effects%".

"%here%plugin-host.exe" --write-effect-list > nul 2> nul
if not "%errorlevel%" == "0" goto noList
echo VantorMirel's list of effects is written.

echo Done. Let your DAW scan for new plug-ins.
pause
exit /b 0

:notUnpacked
echo Nothing was installed. Unpack the whole zip file first, and start install.cmd in the unpacked folder.
goto failed

:noRights
echo Nothing was installed: you lack the rights to write to "%ProgramFiles%".
echo Right-click install.cmd and choose "Run as administrator".
goto failed

:notCopied
echo The installation is incomplete: a plug-in could not be copied.
echo Close your DAW and the control application, and run install.cmd as administrator again.
goto failed

:noList
echo The installation is incomplete: the list of effects could not be written, so VantorMirel will find none.

:failed
pause
exit /b 1
