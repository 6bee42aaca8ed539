/*
 * The self-test is written here as generators that put text on a TextScreen and yield the length
 * of each pause, leaving the waiting to whoever runs them. The memory stage places its lines at
 * fixed positions, the device stage continues below them and then clears the screen for the
 * configuration table, and the system stage adds its lines after that. Settings decide what is
 * reported, while the board says what hardware is really there; faults arise where the two
 * disagree. The stages share nothing but the screen and the settings, so their order matters for
 * the layout.
 */
import { emblem, energyMark } from './emblems.ts';
import { board, getEffectiveCpuSpecs, getPciDevices, resolveBootDevice } from './machine.ts';
import type { Drive, Settings } from './settings.ts';
import { fit, fitRight, type TextScreen } from './text-screen.ts';

/**
 * A piece of the self-test. It writes its next lines each time it is asked, and answers how long they stand: without an end
 * when F1 must be pressed.
 */
export type Stage = Generator<number, void>;

/**
 * The order of these keys is the order of detection and of the fault messages. The longest name
 * has 16 characters, the width used when detecting.
 */
const driveNames = {
  primaryMaster: 'Primary Master',
  primarySlave: 'Primary Slave',
  secondaryMaster: 'Secondary Master',
  secondarySlave: 'Secondary Slave',
} as const;

type Channel = keyof typeof driveNames;
const channels = Object.keys(driveNames) as Channel[];

/**
 * Gives a model only when the settings call the drive present and the board has one on that
 * channel. A drive that is set up but not fitted thus shows as None.
 */
const modelAt = (settings: Settings, channel: Channel): string | undefined => {
  const { present } = settings.standard[channel] as Drive;
  return present && channel in board.drives ? board.drives[channel as keyof typeof board.drives].model : undefined;
};

/** Up to the memory test: who made the machine, and how much it can remember. */
export function* testMemory(screen: TextScreen, settings: Settings): Stage {
  const { frequency, name, ramKb } = getEffectiveCpuSpecs(settings);
  screen.put(0, 0, '').innerHTML = emblem;
  screen.put(61, 0, '').innerHTML = energyMark;
  screen.put(5, 0, `${board.firmware}, Rises With The Sun`);
  screen.put(5, 1, 'Copyright (C) 1984-98, Ostrell Software, Inc.');
  screen.put(0, 3, `${board.model}  BIOS Rev. 1.07`);
  screen
    .put(0, 23, 'Press ')
    .append(...keys('DEL', ' to enter SETUP, ', 'F8', ' for start-up menu, ', 'ESC', ' to skip memory test'));
  screen.put(0, 24, board.identification);
  yield 500;

  screen.put(0, 5, `${name} CPU at ${frequency}MHz`);
  yield 250;
  screen.put(0, 6, 'Memory Test :');
  // The counter and the status are elements kept in hand: each step rewrites the same text instead
  // of adding a line.
  const count = screen.put(14, 6, '');
  count.id = 'post-mem-count';
  const status = screen.put(22, 6, '');
  status.id = 'post-mem-status';
  // The full test counts the memory three times, the quick one once. With the internal cache on, a
  // pass lasts 40 × 28 = 1120; without it, 40 × 90 = 3600.
  const passes = settings.features.quickSelfTest === 'Enabled' ? 1 : 3;
  const steps = 40;
  for (let step = 1; step <= steps * passes; step++) {
    // The remainder restarts the count for each pass: step 1 shows a fortieth of the memory, step
    // 40 all of it, and step 41 a fortieth again.
    count.textContent = `${Math.round((ramKb * (((step - 1) % steps) + 1)) / steps)}K`;
    yield settings.features.internalCache === 'Enabled' ? 28 : 90;
  }
  status.textContent = 'OK';
}

/**
 * Words at even places become bold key names and those at odd places plain text, so the arguments
 * must begin with a key and alternate.
 */
function keys(...words: string[]): Node[] {
  return words.map((word, index) => {
    if (index % 2) return document.createTextNode(word);
    const key = document.createElement('b');
    key.textContent = word;
    return key;
  });
}

/** After the memory test: the cards and drives, then a page with all that was found. */
export function* findDevices(screen: TextScreen, settings: Settings): Stage {
  // Rows 0 to 6 belong to the memory test, so printing goes on below them.
  screen.skipTo(8);
  screen.print('Ostrell Plug and Play BIOS Extension  v1.0A');
  yield 300;
  screen.print('Initialize Plug and Play Cards...');
  yield 350;
  screen.print('Card-01: Dialmere 33600 Voice');
  screen.print('PNP Init Completed');
  yield 300;
  screen.skipTo(13);
  for (const channel of channels) {
    // The line is printed unfinished and kept, so that the answer can be appended to it after the
    // pause.
    const found = screen.print(`Detecting IDE ${fit(driveNames[channel], 16)} ... `);
    const { present, type } = settings.standard[channel] as Drive;
    // Automatic detection takes longer than a drive with values entered by hand; an absent drive
    // skips this pause altogether.
    if (present) yield type === 'Auto' ? 420 : 160;
    found.append(modelAt(settings, channel) ?? 'None');
    yield 90;
  }
  // Delegating with yield* passes an endless pause on to the runner, so the faults stay readable
  // until F1 lets the generator go on to clear the screen.
  yield* reportFaults(screen, settings);
  yield 600;

  screen.clear();
  yield 150;
  yield* listConfiguration(screen, settings);
}

/** Drives that are set up but not there. The setting "Halt On" says for which of them the machine waits. */
function* reportFaults(screen: TextScreen, { standard }: Settings): Stage {
  // A drive set to None is never a fault. Drive B is compared with None itself, so any other
  // setting for it counts as one.
  const isWrong = (floppy: unknown, real: string) => floppy !== 'None' && floppy !== real;
  const noFloppy = isWrong(standard.floppyA, board.floppyA) || isWrong(standard.floppyB, 'None');
  // Only drives of type User can fail here; Auto accepts that nothing is found.
  const noDisk = channels.filter(
    (channel) => (standard[channel] as Drive).type === 'User' && !(channel in board.drives),
  );
  if (noFloppy) screen.print('Floppy disk(s) fail (40)', 'bright');
  for (const channel of noDisk) screen.print(`${driveNames[channel]} hard disk fail`, 'bright');
  const haltOn = String(standard.haltOn);
  // Faults are printed even when the machine does not wait. "But Disk" matches both "All, But
  // Diskette" and "All, But Disk/Key", which excuse floppy faults only: a missing hard disk still
  // halts under either.
  if (haltOn === 'No Errors' || !(noDisk.length > 0 || (noFloppy && !haltOn.includes('But Disk')))) return;
  screen.print('Press F1 to continue, DEL to enter SETUP', 'bright');
  yield Number.POSITIVE_INFINITY;
}

function* listConfiguration(screen: TextScreen, settings: Settings): Stage {
  const { baseKb, extKb, frequency, name } = getEffectiveCpuSpecs(settings);
  const { standard, peripherals, features } = settings;
  // Only the exact value Disabled gives None; a missing setting counts as on.
  const on = (value: string | undefined, text: string) => (value === 'Disabled' ? 'None' : text);
  // Every drive found outside the primary master is described as a CD-ROM, so a second hard disk
  // on the board would need a case of its own.
  const disk = (channel: Channel): string => {
    if (!modelAt(settings, channel)) return 'None';
    return channel === 'primaryMaster' ? `LBA,UDMA 2,${board.drives.primaryMaster.size}MB` : 'CDROM,Mode 4';
  };
  // Both lists are walked by one index and need the same length: a left row without a partner on
  // the right would fail when it is taken apart.
  const left = [
    ['CPU Type', name],
    ['Co-Processor', 'Installed'],
    ['CPU Clock', `${frequency}MHz`],
    ['Diskette Drive A', standard.floppyA],
    ['Diskette Drive B', standard.floppyB],
    ['Pri. Master Disk', disk('primaryMaster')],
    ['Pri. Slave  Disk', disk('primarySlave')],
    ['Sec. Master Disk', disk('secondaryMaster')],
    ['Sec. Slave  Disk', disk('secondarySlave')],
  ] as const;
  const right = [
    ['Base Memory', `${fitRight(baseKb, 7)}K`],
    ['Extended Memory', `${fitRight(extKb, 7)}K`],
    ['Cache Memory', on(features.externalCache, `${fitRight(128, 7)}K`)],
    ['Display Type', standard.video],
    ['Serial Port(s)', on(peripherals.serialPort, '3F8 2F8')],
    ['Parallel Port(s)', on(peripherals.parallelPort, '378')],
    ['SDRAM at Row(s)', '0 1'],
    ['USB Controller', on(peripherals.usbController, 'Enabled')],
    ['L2 Cache Type', 'On-Die Full Speed'],
  ] as const;

  screen.print(`${' '.repeat(22)}Ostrell System Configurations`);
  // The table fills 80 columns: three border characters, 38 on the left and 39 on the right. The
  // right half comes from 1 + 17 + 2 + 19, so a changed width must be balanced elsewhere.
  screen.print(`╔${'═'.repeat(38)}╤${'═'.repeat(39)}╗`);
  for (const [index, [label, value]] of left.entries()) {
    const [rightLabel, rightValue] = right[index]!;
    const leftHalf = fit(` ${fit(label, 17)}: ${value}`, 38);
    screen.print(`║${leftHalf}│ ${fit(rightLabel, 17)}: ${fit(String(rightValue), 19)}║`);
    if (index === 2) screen.print(`╟${'─'.repeat(38)}┼${'─'.repeat(39)}╢`);
  }
  screen.print(`╚${'═'.repeat(38)}╧${'═'.repeat(39)}╝`);
  yield 450;

  screen.print('PCI device listing.....');
  screen.print('Bus No. Device No. Func No. Vendor ID  Device ID  Device Class            IRQ');
  screen.print('─'.repeat(80));
  yield 120;
  for (const device of getPciDevices(settings)) {
    screen.print(
      `${fitRight(device.bus, 4)}${fitRight(device.device, 10)}${fitRight(device.function, 10)}        ${device.vendor}       ${device.id}     ${fit(device.class, 23)}${fitRight(device.irq, 4)}`,
    );
    yield 110;
  }
  yield 350;
}

/** The last lines: where the system is read from. */
export function* findSystem(screen: TextScreen, settings: Settings): Stage {
  const verifying = screen.print('Verifying DMI Pool Data ');
  for (let dot = 0; dot < 8; dot++) {
    verifying.append('.');
    yield 45;
  }
  const { device, attempts } = resolveBootDevice(settings);
  // Failed attempts come first, each with its own pause, as they were tried before the device that
  // finally starts or the message that none did.
  for (const attempt of attempts) {
    screen.print(attempt);
    yield 450;
  }
  if (device) screen.print('Starting Orvane 98...', 'bright');
  else screen.print('No system found. Insert a system disk and press ENTER, or DEL to enter SETUP', 'bright');
  yield device ? 700 : 0;
}
