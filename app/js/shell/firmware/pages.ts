/*
 * Lists, as plain data, the setup pages, their rows with the values each may take, and the entries
 * of the main menu. Row keys and values are strings that other modules read literally: machine.ts
 * takes the clock from chipset.hostClock, and drive-detection.ts finds its channels by the drive
 * flag. A row may depend on another row through requires. The shared value lists and the small
 * helpers stand above schemas because it is built from them as soon as the module loads.
 */
import type { PageId } from './settings.ts';

/**
 * A condition on the value of one other row, which may sit on another page: assignIrqUsb on the
 * pnpPci page depends on usbController among the peripherals. needs fills in equals and unless
 * fills in notEquals, so a requirement made by them carries exactly one of the two. There is room
 * for one condition, not for a list.
 */
interface Requirement {
  page: PageId;
  /**
   * A plain string, so the compiler does not notice a misspelled or renamed row; it must match the
   * key of a row on that page.
   */
  key: string;
  /**
   * Holds one whole value as the options spell it, unit included: '66 MHz', not 66.
   */
  equals?: string;
  /**
   * Suits a row where one value rules the other out and many do not: of the six floppy types, None
   * alone is excluded.
   */
  notEquals?: string;
}

export interface OptionRow {
  /**
   * Names the value within the settings of its page, so other code reads it too:
   * features.bootSequence decides the boot drive, and detectDrives writes to settings.standard
   * under this key. Renaming one here without changing those places cuts the row off from its
   * effect.
   */
  key: string;
  label: string;
  desc: string;
  /**
   * The values as text, even for numbers such as '250'. Some are taken apart elsewhere: '100 MHz'
   * must begin with its number, 'x4.5' must have one character before its number, and 'CDROM,C' is
   * split at the comma. The date and time rows have an empty list, so code that takes the first
   * option must expect undefined.
   */
  options: readonly string[];
  /**
   * Set for the date and the time, which have no options, and for the multiplier, which has one.
   */
  readOnly?: boolean;
  /** The row shows a drive, not one value. */
  drive?: boolean;
  requires?: Requirement;
}

/**
 * The spelling matters: getPciDevices counts a device as on only if its value is exactly
 * 'Enabled', and needs takes the same word by default. A row that offers 'Off' and 'On', such as
 * numLock, has a list of its own.
 */
const onOff = ['Disabled', 'Enabled'] as const;
/**
 * The last argument can be left out for rows that are switched on and off: needs('features',
 * 'externalCache') asks for 'Enabled', while needs('chipset', 'sdramControl', 'Manual') names its
 * value.
 */
const needs = (page: PageId, key: string, equals = 'Enabled'): Requirement => ({ page, key, equals });
/**
 * There is no default here, because the value that rules a row out differs: 'None' for a floppy
 * drive, 'Disabled' for the parallel port.
 */
const unless = (page: PageId, key: string, notEquals: string): Requirement => ({ page, key, notEquals });

/**
 * Record makes the compiler ask for a title as soon as PageId gains a page. mainMenu takes its
 * page labels from here, so a title is changed in one place.
 */
export const pageTitles: Record<PageId, string> = {
  standard: 'STANDARD CMOS SETUP',
  features: 'BIOS FEATURES SETUP',
  chipset: 'CHIPSET FEATURES SETUP',
  pnpPci: 'PNP/PCI CONFIGURATION',
  peripherals: 'INTEGRATED PERIPHERALS',
};

/**
 * detectedDrive tells these types apart: None gives the absent record, User brings in the geometry
 * of the board's disk, and Auto keeps the automatic record. The secondary master spells out its
 * own list without User; the drive that the board has there carries no geometry.
 */
const diskTypes = ['Auto', 'User', 'None'] as const;
/**
 * 'None' is compared literally, by the floppy seek after the memory test and by the requirements
 * of swapFloppy and bootFloppySeek. '1.44M, 3.5 in.' is spelled as in board.floppyA.
 */
const floppyTypes = [
  'None',
  '360K, 5.25 in.',
  '1.2M, 5.25 in.',
  '720K, 3.5 in.',
  '1.44M, 3.5 in.',
  '2.88M, 3.5 in.',
] as const;
/**
 * One array serves all eight interrupt rows.
 */
const irqOwners = ['PCI/ISA PnP', 'Legacy ISA'] as const;

/**
 * Builds the rows that differ only in their number: irqRow(5) gives the key 'irq5' and the label
 * 'IRQ-5 assigned to'. Each depends on resourcesControlledBy being 'Manual'. The rows are made by
 * map, which also passes an index and the array; irqRow takes one parameter, so these are ignored,
 * but a second parameter added here would receive the index.
 */
const irqRow = (irq: number): OptionRow => ({
  key: `irq${irq}`,
  label: `IRQ-${irq} assigned to`,
  desc: `Keeps interrupt ${irq} for an old ISA card that is set by jumpers, or leaves it to Plug and Play.`,
  options: irqOwners,
  requires: needs('pnpPci', 'resourcesControlledBy', 'Manual'),
});

/**
 * The order of the rows counts: detectDrives filters the standard page by the drive flag and asks
 * the channels as they stand here, primary before secondary and master before slave. Requirements
 * hold names and not rows, so they may point to a page further down, as assignIrqUsb does. They
 * name the direct condition alone: ecpDma looks at parallelMode, and parallelMode looks at
 * parallelPort.
 */
export const schemas: Record<PageId, readonly OptionRow[]> = {
  standard: [
    {
      key: 'date',
      label: 'Date',
      desc: 'The date of the clock on the board. Its battery lasts ten years, and nobody has ever changed one.',
      options: [],
      readOnly: true,
    },
    {
      key: 'time',
      label: 'Time',
      desc: 'The time of the clock on the board, which runs on its battery while the machine is off.',
      options: [],
      readOnly: true,
    },
    {
      key: 'primaryMaster',
      label: 'Primary Master',
      desc: 'The first disk on the first IDE cable. Orvane starts from it. Auto asks the drive for its geometry at each start.',
      options: diskTypes,
      drive: true,
    },
    {
      key: 'primarySlave',
      label: 'Primary Slave',
      desc: 'The second drive on the first IDE cable. None makes the self-test shorter.',
      options: diskTypes,
      drive: true,
    },
    {
      key: 'secondaryMaster',
      label: 'Secondary Master',
      desc: 'The first drive on the second IDE cable: the CD-ROM drive. Without it no disc can be started from.',
      options: ['Auto', 'None'],
      drive: true,
    },
    {
      key: 'secondarySlave',
      label: 'Secondary Slave',
      desc: 'The second drive on the second IDE cable. None makes the self-test shorter.',
      options: diskTypes,
      drive: true,
    },
    {
      key: 'floppyA',
      label: 'Drive A',
      desc: 'The kind of the first floppy drive.',
      options: floppyTypes,
    },
    {
      key: 'floppyB',
      label: 'Drive B',
      desc: 'The kind of the second floppy drive. This machine has an empty bay there.',
      options: floppyTypes,
    },
    {
      key: 'video',
      label: 'Video',
      desc: 'The kind of the display adapter that the self-test writes to.',
      options: ['EGA/VGA', 'CGA 40', 'CGA 80', 'MONO'],
    },
    {
      key: 'haltOn',
      label: 'Halt On',
      desc: 'Which faults stop the self-test until somebody presses F1: a drive that is set up here but does not answer, for example.',
      options: ['All Errors', 'No Errors', 'All, But Keyboard', 'All, But Diskette', 'All, But Disk/Key'],
    },
  ],
  features: [
    {
      key: 'virusWarning',
      label: 'Boot Sector Guard',
      desc: 'Warns when a program tries to write to the boot sector or the partition table of the hard disk. Switch it off to install a system.',
      options: onOff,
    },
    {
      key: 'internalCache',
      label: 'CPU Internal Cache',
      desc: 'The 32K of fast memory beside the core of the processor. Without it the machine is as slow as ten years ago.',
      options: onOff,
    },
    {
      key: 'externalCache',
      label: 'CPU L2 Cache',
      desc: 'The 128K of second level cache on the processor card.',
      options: onOff,
    },
    {
      key: 'cacheEcc',
      label: 'CPU L2 Cache ECC Checking',
      desc: 'Finds and mends single wrong bits in the second level cache, at the price of a little speed.',
      options: onOff,
      requires: needs('features', 'externalCache'),
    },
    {
      key: 'quickSelfTest',
      label: 'Quick Power On Self Test',
      desc: 'Counts the memory once instead of three times.',
      options: onOff,
    },
    {
      key: 'bootSequence',
      label: 'Boot Sequence',
      desc: 'The order in which drives are asked for an operating system. The first that has one starts.',
      options: ['CDROM,C', 'C,CDROM', 'A,C,CDROM', 'A,CDROM,C', 'C', 'A'],
    },
    {
      key: 'swapFloppy',
      label: 'Swap Floppy Drive',
      desc: 'Exchanges the letters A and B of the floppy drives.',
      options: onOff,
      requires: unless('standard', 'floppyB', 'None'),
    },
    {
      key: 'bootFloppySeek',
      label: 'Boot Up Floppy Seek',
      desc: 'Moves the heads of the floppy drive during the self-test to find out how many tracks it has. This is the rattle that one hears.',
      options: onOff,
      requires: unless('standard', 'floppyA', 'None'),
    },
    {
      key: 'numLock',
      label: 'Boot Up NumLock Status',
      desc: 'Whether the keys at the right of the keyboard begin as digits.',
      options: ['Off', 'On'],
    },
    {
      key: 'typematic',
      label: 'Typematic Rate Setting',
      desc: 'Lets the two rows below decide how a key that is held down repeats.',
      options: onOff,
    },
    {
      key: 'typematicRate',
      label: 'Typematic Rate (Chars/Sec)',
      desc: 'How many characters a second come from a key that is held down.',
      options: ['6', '8', '10', '12', '15', '20', '24', '30'],
      requires: needs('features', 'typematic'),
    },
    {
      key: 'typematicDelay',
      label: 'Typematic Delay (Msec)',
      desc: 'How long a key must be held down before it begins to repeat.',
      options: ['250', '500', '750', '1000'],
      requires: needs('features', 'typematic'),
    },
    {
      key: 'securityOption',
      label: 'Security Option',
      desc: 'Setup asks for the password only before this utility. System asks for it at every start as well. Without a password nothing is asked.',
      options: ['Setup', 'System'],
    },
    {
      key: 'paletteSnoop',
      label: 'PCI/VGA Palette Snoop',
      desc: 'Lets an old video card beside the display adapter see its colors. Needed by some MPEG cards.',
      options: onOff,
    },
    {
      key: 'videoShadow',
      label: 'Video BIOS Shadow',
      desc: 'Copies the program of the display adapter into memory, where it runs faster.',
      options: onOff,
    },
  ],
  chipset: [
    {
      key: 'hostClock',
      label: 'CPU Host Clock',
      desc: 'The clock of the bus; the processor runs at a multiple of it. Above 66 MHz this one works outside its promises: keep an eye on its fan.',
      options: ['66 MHz', '75 MHz', '83 MHz', '100 MHz', '103 MHz', '112 MHz'],
    },
    {
      key: 'multiplier',
      label: 'CPU Clock Ratio',
      desc: 'How many times faster than the bus the processor runs. The maker has locked it inside the chip.',
      options: ['x4.5'],
      readOnly: true,
    },
    {
      key: 'spreadSpectrum',
      label: 'Spread Spectrum',
      desc: 'Lets the clock waver a little, so that the machine disturbs radios less.',
      options: onOff,
      requires: needs('chipset', 'hostClock', '66 MHz'),
    },
    {
      key: 'sdramControl',
      label: 'SDRAM Control By',
      desc: 'SPD reads the right timing from a small chip on each memory module. Manual opens the three rows below.',
      options: ['SPD', 'Manual'],
    },
    {
      key: 'casLatency',
      label: 'SDRAM CAS Latency Time',
      desc: 'How many clocks pass until the memory answers. Fewer are faster, if the modules can do it.',
      options: ['2', '3'],
      requires: needs('chipset', 'sdramControl', 'Manual'),
    },
    {
      key: 'rasToCas',
      label: 'SDRAM RAS-to-CAS Delay',
      desc: 'How many clocks lie between choosing a row of the memory and choosing a column.',
      options: ['2', '3'],
      requires: needs('chipset', 'sdramControl', 'Manual'),
    },
    {
      key: 'rasPrecharge',
      label: 'SDRAM RAS Precharge Time',
      desc: 'How many clocks a row of the memory rests before the next one is opened.',
      options: ['2', '3'],
      requires: needs('chipset', 'sdramControl', 'Manual'),
    },
    {
      key: 'biosCacheable',
      label: 'System BIOS Cacheable',
      desc: 'Keeps this program in the cache of the processor as well.',
      options: onOff,
      requires: needs('features', 'externalCache'),
    },
    {
      key: 'memoryHole',
      label: 'Memory Hole At 15M-16M',
      desc: 'Leaves a megabyte free for old ISA cards that want to see their own memory there.',
      options: onOff,
    },
    {
      key: 'agpAperture',
      label: 'AGP Aperture Size (MB)',
      desc: 'How much main memory the display adapter may use for textures.',
      options: ['4', '8', '16', '32', '64', '128'],
    },
    {
      key: 'agpMode',
      label: 'AGP Transfer Mode',
      desc: 'How often in each clock the display adapter exchanges data.',
      options: ['1X', '2X'],
    },
    {
      key: 'warningTemperature',
      label: 'CPU Warning Temperature',
      desc: 'The machine beeps when the processor grows hotter than this.',
      options: ['Disabled', '60°C/140°F', '66°C/151°F', '75°C/167°F'],
    },
  ],
  pnpPci: [
    {
      key: 'pnpOs',
      label: 'PNP OS Installed',
      desc: 'Yes leaves it to the operating system to give the cards their resources. Orvane can do it.',
      options: ['No', 'Yes'],
    },
    {
      key: 'resourcesControlledBy',
      label: 'Resources Controlled By',
      desc: 'Auto shares out interrupts and DMA channels by itself. Manual opens the rows below.',
      options: ['Auto', 'Manual'],
    },
    {
      key: 'resetConfiguration',
      label: 'Reset Configuration Data',
      desc: 'Forgets at the next start which card has which resources, and shares them out anew.',
      options: onOff,
    },
    ...[3, 4, 5, 7, 9, 10, 11, 12].map(irqRow),
    {
      key: 'assignIrqVga',
      label: 'Assign IRQ For VGA',
      desc: 'Gives the display adapter an interrupt of its own. Most 3D cards want one.',
      options: onOff,
    },
    {
      key: 'assignIrqUsb',
      label: 'Assign IRQ For USB',
      desc: 'Gives the USB controller an interrupt. Without it no device on the bus is noticed.',
      options: onOff,
      requires: needs('peripherals', 'usbController'),
    },
    {
      key: 'latencyTimer',
      label: 'PCI Latency Timer (CLK)',
      desc: 'How long a card may keep the PCI bus while another one waits.',
      options: ['32', '64', '96', '128'],
    },
  ],
  peripherals: [
    {
      key: 'blockMode',
      label: 'IDE HDD Block Mode',
      desc: 'Reads several sectors of the hard disk at once.',
      options: onOff,
    },
    {
      key: 'ultraDma',
      label: 'IDE Ultra DMA',
      desc: 'The fastest way from the disk into memory, without troubling the processor.',
      options: ['Disabled', 'Auto'],
    },
    {
      key: 'usbController',
      label: 'USB Controller',
      desc: 'The connectors of the universal serial bus at the back. Hardly anything for it is in the shops yet.',
      options: onOff,
    },
    {
      key: 'usbKeyboard',
      label: 'USB Keyboard Support',
      desc: 'Lets a keyboard on the universal serial bus work before the operating system runs.',
      options: onOff,
      requires: needs('peripherals', 'usbController'),
    },
    {
      key: 'onboardAudio',
      label: 'Onboard Audio',
      desc: 'The sound chip on the board.',
      options: onOff,
    },
    {
      key: 'gamePort',
      label: 'Game Port Address',
      desc: 'Where programs find the joystick.',
      options: ['Disabled', '201', '209'],
      requires: needs('peripherals', 'onboardAudio'),
    },
    {
      key: 'midiPort',
      label: 'MIDI Port Address',
      desc: 'Where programs find the musical instruments on the joystick connector.',
      options: ['Disabled', '330', '300'],
      requires: needs('peripherals', 'onboardAudio'),
    },
    {
      key: 'serialPort',
      label: 'Onboard Serial Ports',
      desc: 'COM1 for the mouse and COM2 for the modem.',
      options: ['Disabled', 'Auto'],
    },
    {
      key: 'parallelPort',
      label: 'Onboard Parallel Port',
      desc: 'The connector of the printer.',
      options: ['Disabled', '378/IRQ7', '278/IRQ5', '3BC/IRQ7'],
    },
    {
      key: 'parallelMode',
      label: 'Parallel Port Mode',
      desc: 'SPP for old printers; EPP and ECP also listen, as scanners and drives on this port want it.',
      options: ['SPP', 'EPP', 'ECP', 'ECP+EPP'],
      requires: unless('peripherals', 'parallelPort', 'Disabled'),
    },
    {
      key: 'ecpDma',
      label: 'ECP Mode Use DMA',
      desc: 'The channel on which the printer is fed past the processor.',
      options: ['1', '3'],
      requires: needs('peripherals', 'parallelMode', 'ECP'),
    },
    {
      key: 'powerOn',
      label: 'Power On Function',
      desc: 'What switches the machine on besides its button.',
      options: ['Button Only', 'Any Key', 'Mouse Left', 'Mouse Right'],
    },
  ],
};

export interface MainItem {
  /**
   * The page ids are also the keys of schemas and pageTitles; the seven values spelled out below
   * are commands and have no entry there. Code that looks up a page by this id must rule the
   * commands out first.
   */
  id:
    | PageId
    | 'loadBiosDefaults'
    | 'loadSetupDefaults'
    | 'supervisorPass'
    | 'userPass'
    | 'hddAutoDetect'
    | 'saveAndExit'
    | 'exitNoSave';
  label: string;
  hint: string;
}

/**
 * Two columns of seven and five entries, with the five pages at the head of the left one. Page
 * labels come from pageTitles, while command labels are written out. The compiler checks that an
 * id exists, but not that each id has an entry or appears once, so a new command needs its own
 * line here to be listed.
 */
export const mainMenu: { left: readonly MainItem[]; right: readonly MainItem[] } = {
  left: [
    { id: 'standard', label: pageTitles.standard, hint: 'Time, Date, Hard Disk Type...' },
    { id: 'features', label: pageTitles.features, hint: 'Boot Sequence, Cache, Keyboard, Password Check...' },
    { id: 'chipset', label: pageTitles.chipset, hint: 'Processor Clock, Memory Timing, AGP...' },
    { id: 'pnpPci', label: pageTitles.pnpPci, hint: 'Interrupts of Plug and Play, PCI and Old Cards...' },
    { id: 'peripherals', label: pageTitles.peripherals, hint: 'IDE, USB, Sound, Serial and Parallel Ports...' },
    {
      id: 'loadBiosDefaults',
      label: 'LOAD BIOS DEFAULTS',
      hint: 'Slow and Safe Values for a Machine That Will Not Start',
    },
    {
      id: 'loadSetupDefaults',
      label: 'LOAD SETUP DEFAULTS',
      hint: 'The Values With Which the Machine Left the Factory',
    },
  ],
  right: [
    { id: 'supervisorPass', label: 'SUPERVISOR PASSWORD', hint: 'Change/Set/Disable Password' },
    { id: 'userPass', label: 'USER PASSWORD', hint: 'Change/Set/Disable Password' },
    { id: 'hddAutoDetect', label: 'IDE HDD AUTO DETECTION', hint: 'Ask the Drives for Cylinders, Heads and Sectors' },
    { id: 'saveAndExit', label: 'SAVE & EXIT SETUP', hint: 'Save Data to CMOS & Start the Machine' },
    { id: 'exitNoSave', label: 'EXIT WITHOUT SAVING', hint: 'Abandon All Changes & Start the Machine' },
  ],
};
