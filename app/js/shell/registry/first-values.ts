/** What the registry of a new machine says. Programs add what they have to remember. */
export const firstRegistry = String.raw`ORVANE REGISTRY 4

[HKEY_CLASSES_ROOT\.bas]
@="StepBasic.Program"
[HKEY_CLASSES_ROOT\.bmp]
@="Paint.Picture"
[HKEY_CLASSES_ROOT\.doc]
@="Quilldesk.Document"
[HKEY_CLASSES_ROOT\.txt]
@="Notepad.Text"
[HKEY_CLASSES_ROOT\.wav]
@="Tunebarrel.Sound"
[HKEY_CLASSES_ROOT\.xls]
@="Cellwright.Sheet"
[HKEY_CLASSES_ROOT\.курсовая]
@="Quilldesk.Document"
"OpenOnlyAfter"="23:00"
[HKEY_CLASSES_ROOT\Notepad.Text\shell\open\command]
@="C:\\ORVANE\\NOTEPAD.EXE %1"
[HKEY_CLASSES_ROOT\Paint.Picture\shell\open\command]
@="C:\\ORVANE\\PAINT.EXE %1"
[HKEY_CLASSES_ROOT\Quilldesk.Document\shell\open\command]
@="C:\\Program Files\\Deskwell\\QUILLDSK.EXE %1"
"SaveEvery"=dword:0000000a

[HKEY_CURRENT_USER\Sounds\Scheme]
@="Orvane"
"Startup"="C:\\ORVANE\\MEDIA\\THE QUORVEX SOUND.WAV"
"Startup_SighVolume"="-24 dB"
[HKEY_CURRENT_USER\Control Panel\Colors]
"ActiveTitle"="0 0 128"
"Background"="0 128 128"
"ButtonFace"="192 192 192"
"Mood"="128 128 255"
[HKEY_CURRENT_USER\Control Panel\Desktop]
"ArrangeIconsMyself"="1"
"MenuShowDelay"="300"
"Wallpaper"="none"
[HKEY_CURRENT_USER\Control Panel\Mouse]
"Ball"=hex:72 75 62 62 65 72
"LastCleaned"="1998-08-14"
"Mat"="с овцой"
[HKEY_CURRENT_USER\InstalledFrom]
"a"="D:\\"
"b"="A:\\"
"c"="A:\\ (ещё раз, медленнее)"
[HKEY_CURRENT_USER\Telephone\Brennhold]
"AreaCode"="095"
"ConnectSpeed"=dword:00008340
"HangUpWhenMotherCalls"=dword:00000001
"Phone"="555-0147"
[HKEY_CURRENT_USER\Software\Quorvex\Minefield]
"BestBeginner"=dword:0000000b
"BestExpert"=dword:000000c6
"BestExpertName"="Лёша"
"BestExpertReallyBy"="Катя"
[HKEY_CURRENT_USER\Software\Quorvex\Notepad]
"Unsaved"=dword:0000019b
"WordWrap"=dword:00000001
[HKEY_CURRENT_USER\Software\Velderin\Sentrel]
"PigIsLoud"=dword:00000001

[HKEY_LOCAL_MACHINE\Config\Display]
"BitsPerPixel"="32"
"Resolution"="1024,768"
[HKEY_LOCAL_MACHINE\Devices\MONITOR\COLORVIEW15]
"Name"="Quorvex ColorView 15"
"Dust"=dword:00000003
[HKEY_LOCAL_MACHINE\Devices\PCI\LUMEN3D98]
"Name"="Lumen 3D/98"
"Driver"="DISPLAY\\0001"
"MemorySize"=dword:00800000
[HKEY_LOCAL_MACHINE\Devices\ROOT\21CM]
"Class"="?"
"Name"=""
"Frequency"="1420.405751"
"InstalledBy"=""
"LastAnswer"=hex:4b 45 4c 50 34 37
[HKEY_LOCAL_MACHINE\HARDWARE\Board]
"Identifier"="KESTOR BX-98 (rev. 1.2)"
"FirmwareDate"="11/02/98"
"Firmware"="Ostrell Modular BIOS v4.60PGM"
[HKEY_LOCAL_MACHINE\HARDWARE\Board\Processor]
"CouldBe"=dword:000001c2
"Identifier"="CINDREL 300A"
"MHz"=dword:0000012c
[HKEY_LOCAL_MACHINE\HARDWARE\Board\Processor\Arithmetic]
"Divides"="correctly"
[HKEY_LOCAL_MACHINE\HARDWARE\Ports]
"COM1"="mouse"
"COM2"="modem"
[HKEY_LOCAL_MACHINE\Network\Logon]
"PrimaryProvider"="Quorvex Network"
"UserProfiles"=dword:00000000
"username"="Alexey_98"
[HKEY_LOCAL_MACHINE\SOFTWARE\Quorvex\Orvane\Version]
"ProductName"="Quorvex Orvane 98"
"Organization"="Комната в конце коридора"
"Owner"="Алексей Иванов"
"Edition"="SE"
"SystemRoot"="C:\\ORVANE"
"Version"="4.10.1998"
[HKEY_LOCAL_MACHINE\SOFTWARE\Quorvex\Orvane\Version\Run]
"Pinnet"="C:\\ORVANE\\SYSTEM\\PINNET.OCX /smile"
"SystemTray"="SYSTRAY.EXE"
[HKEY_LOCAL_MACHINE\SOFTWARE\Quorvex\Orvane\Version\Sheep]
"EatWindows"=dword:00000000
"MaxFlock"=dword:00000010
"SpeaksAtNight"=dword:00000000
[HKEY_LOCAL_MACHINE\SOFTWARE\Quorvex\Prism3D\Drivers\Lumen3D]
"Base"="hal"
"Description"="Prism3D on Lumen 3D/98"
[HKEY_LOCAL_MACHINE\SOFTWARE\Tonewell\Audio]
"ExclusiveNeighbour"="сверху"
"Irq"=dword:00000005
"SampleRate"=dword:0000ac44
[HKEY_LOCAL_MACHINE\System\Current\Name]
"ComputerName"="ALEXEY98"
[HKEY_LOCAL_MACHINE\System\Current\TimeZone]
"Bias"=dword:ffffff4c
"StandardName"="Московское время"
[HKEY_LOCAL_MACHINE\System\Current\Services\Y2K]
"Start"=dword:00000000
"Year"="98"

[HKEY_USERS\.Default\Control Panel\Desktop]
"Wallpaper"="(по настроению)"
[HKEY_USERS\.Default\Software\Quorvex\Manners]
"SayGoodbye"=dword:00000001

[HKEY_CURRENT_CONFIG\Display]
"Resolution"="1024,768"
[HKEY_CURRENT_CONFIG\Devices]

[HKEY_DYN_DATA\Devices]
[HKEY_DYN_DATA\Measures\Now]
"Processor"=hex:04 00 00 00
"Patience"=hex:63 00 00 00
`;
