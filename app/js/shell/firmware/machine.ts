/*
 * Describes the fixed hardware and works out what the firmware reports about it under given
 * settings: clock speeds, PCI devices, the boot drive and the record of an IDE channel. Each
 * function takes its settings or channel as an argument and changes nothing, so it can be called
 * again after an edit.
 */
import { absentDrive, automaticDrive, type Drive, type Settings } from './settings.ts';

/** What is really plugged into the machine, whatever the settings say. */
export const board = {
  firmware: 'Ostrell Modular BIOS v4.60PGM',
  model: 'KESTOR BX-98 (rev. 1.2)',
  identification: '11/02/1998-KESTOR-BX98-2K69OS1C-00',
  processor: 'CINDREL 300A',
  ramKb: 65536,
  floppyA: '1.44M, 3.5 in.',
  drives: {
    primaryMaster: {
      model: 'VOLSTAD FIREMILL 2.1A',
      size: 2147,
      cyl: 520,
      head: 128,
      precomp: 0,
      landz: 519,
      sector: 63,
    },
    secondaryMaster: { model: 'MERIWELL CD-ROM 32X', size: 0 },
  },
} as const;

export interface CpuSpecs {
  ramKb: number;
  baseKb: number;
  extKb: number;
  sysKb: number;
  frequency: number;
  pciClock: number;
  name: string;
}

/** Clocks whose name leaves out the fraction. */
const exactClocks: Record<number, number> = { 66: 66.667, 83: 83.334 };

/**
 * parseFloat reads 66 from '66 MHz', and slice(1) drops the x of 'x4.5'; missing or unreadable
 * values fall back to 66 and 4.5. The exact clock matters: 66.667 * 4.5 is rounded down to 300,
 * while 66 * 4.5 would give 297. The PCI clock is half the bus below 100 and a third from there
 * on, so 75 gives 38 and 100 gives 33.
 */
export function getEffectiveCpuSpecs(settings: Settings): CpuSpecs {
  const hostClock = Number.parseFloat(settings.chipset.hostClock ?? '') || 66;
  const multiplier = Number.parseFloat((settings.chipset.multiplier ?? '').slice(1)) || 4.5;
  const { ramKb } = board;
  const baseKb = 640;
  const sysKb = 384;
  return {
    ramKb,
    baseKb,
    sysKb,
    extKb: ramKb - baseKb - sysKb,
    frequency: Math.floor((exactClocks[hostClock] ?? hostClock) * multiplier),
    pciClock: Math.round(hostClock / (hostClock < 100 ? 2 : 3)),
    name: board.processor,
  };
}

interface PciDevice {
  bus: number;
  device: number;
  function: number;
  vendor: string;
  id: string;
  class: string;
  irq: number | 'NA';
}

/**
 * A device that is switched off leaves no row; one without an interrupt stays in the list with NA.
 */
export function getPciDevices({ pnpPci, peripherals }: Settings): PciDevice[] {
  const on = (value: string | undefined) => value === 'Enabled';
  const row = (bus: number, device: number, fn: number, ids: string, name: string, irq: number | 'NA'): PciDevice => {
    const [vendor = '', id = ''] = ids.split(':');
    return { bus, device, function: fn, vendor, id, class: name, irq };
  };
  return [
    row(0, 7, 1, '8086:7111', 'IDE Controller', 14),
    ...(on(peripherals.usbController)
      ? [row(0, 7, 2, '8086:7112', 'Serial Bus (USB)', on(pnpPci.assignIrqUsb) ? 10 : 'NA')]
      : []),
    row(1, 0, 0, '10DE:0020', 'Display Controller', on(pnpPci.assignIrqVga) ? 11 : 'NA'),
    ...(on(peripherals.onboardAudio) ? [row(0, 9, 0, '1274:1371', 'Multimedia Device', 5)] : []),
    row(0, 10, 0, '10EC:8139', 'Network Controller', 9),
  ];
}

interface BootChoice {
  device: 'C' | null;
  attempts: string[];
}

/**
 * Stops at the first drive that can start: 'CDROM,C' with both present notes the failed disc and
 * returns C, while 'C,CDROM' returns C with no attempts. A is passed over without a note. A
 * missing sequence gives null.
 */
export function resolveBootDevice({ standard, features }: Settings): BootChoice {
  const present = (drive: unknown) => (drive as Drive | undefined)?.present === true;
  const attempts: string[] = [];
  for (const name of (features.bootSequence ?? '').split(',').map((word) => word.trim())) {
    if (name === 'C' && present(standard.primaryMaster)) return { device: 'C', attempts };
    if (name === 'CDROM' && present(standard.secondaryMaster)) attempts.push('Boot from ATAPI CD-ROM : Failure ...');
  }
  return { device: null, attempts };
}

/** What a channel's record says when it is set to a type; only a disk has a geometry. */
export function detectedDrive(channel: string, type: Drive['type']): Drive {
  // The shared record itself, not a copy.
  if (type === 'None') return absentDrive;
  // Only type User on the primary master takes the geometry from the board; Auto there gets the
  // automatic record.
  const disk = channel === 'primaryMaster' && type === 'User' ? board.drives.primaryMaster : undefined;
  if (!disk) return { ...automaticDrive, type };
  const { model, ...geometry } = disk;
  return { ...automaticDrive, ...geometry, type, mode: 'LBA' };
}
