@echo off
rem What ./play does, for Windows: builds Korvessa if anything changed, then starts it. Arguments go to the program: play help
setlocal
set DOTNET_CLI_TELEMETRY_OPTOUT=1
set DOTNET_NOLOGO=1
where dotnet >nul 2>nul
if errorlevel 1 (
  echo Korvessa needs the .NET 10 SDK, and there is no "dotnet" here. Install it, then run this again.
  exit /b 1
)

rem Who fights battles by the hundred has compiled well at once what was called often. ./play says more.
for %%c in (simulate serve) do if /i "%~1"=="%%c" (
  set DOTNET_TC_CallCountingDelayMs=0
  set DOTNET_TC_CallCountThreshold=400
)

set project=Korvessa
set words=%*
if /i "%~1"=="check" if not "%~2"=="" if not "%~2"=="-h" (
  set project=Content
  set words=texts "%~dp0content" %~2
)
if /i not "%~1"=="serve" goto start
set project=Server
set words=%words:* =%
if [%2]==[] set words=
:start
echo Building what changed, which takes minutes the first time ...
dotnet run -c Release --project "%~dp0src\%project%" -- %words%
