import { board, getEffectiveCpuSpecs } from './firmware/machine.ts';
import { readStoredSettings } from './firmware/settings.ts';
import type { TextPair } from './texts.ts';

interface DeviceClass {
  title: TextPair;
  icon: string;
  devices: readonly string[];
}

/** Without one, only the speaker in the case is heard. */
export const hasSoundCard = (): boolean => readStoredSettings().peripherals.onboardAudio !== 'Disabled';

/** What is built into the machine, by kinds. A device that the firmware has switched off is not seen. */
export function deviceClasses(): DeviceClass[] {
  const { peripherals } = readStoredSettings();
  const isOn = (value: string | undefined) => value !== 'Disabled';
  const classes: DeviceClass[] = [
    {
      title: ['Видеоадаптеры', 'Display adapters'],
      icon: 'display',
      devices: ['Lumen 3D/98'],
    },
    { title: ['Гибкие диски', 'Floppy disk controllers'], icon: 'drive-floppy', devices: ['Kestor FDC 1.44'] },
    {
      title: ['Дисковые накопители', 'Disk drives'],
      icon: 'drive-c',
      devices: [board.drives.primaryMaster.model, '3.5" FLOPPY DISK'],
    },
    {
      title: ['Звуковые устройства', 'Sound, video and game controllers'],
      icon: 'speaker',
      devices: hasSoundCard() ? ['Tonewell PCI 128', 'Tonewell Game Port'] : [],
    },
    { title: ['Клавиатура', 'Keyboard'], icon: 'keyboard', devices: ['102 keys, one of them sticky'] },
    { title: ['Модемы', 'Modem'], icon: 'modem', devices: ['Dialmere 33600 Voice'] },
    { title: ['Мониторы', 'Monitors'], icon: 'screen-effect', devices: ['Quorvex ColorView 15'] },
    { title: ['Мышь', 'Mouse'], icon: 'mouse', devices: ['Quorvex Serial Mouse (COM1)'] },
    {
      title: ['Порты', 'Ports (COM & LPT)'],
      icon: 'network-settings',
      devices: ['COM1', 'COM2', 'LPT1', ...(isOn(peripherals.usbController) ? ['USB'] : [])],
    },
    { title: ['Сетевые платы', 'Network adapters'], icon: 'network-pc', devices: ['Orvanet 10/100'] },
    {
      title: ['Устройства чтения компакт-дисков', 'CD-ROM'],
      icon: 'drive-d',
      devices: [board.drives.secondaryMaster.model],
    },
    {
      title: ['Системные устройства', 'System devices'],
      icon: 'system',
      devices: [
        board.model,
        'Cindrel AGP 2X',
        'Direct memory access controller',
        'System timer',
        'System speaker',
        '21CM',
      ],
    },
  ];
  return classes.filter(({ devices }) => devices.length > 0);
}

/** The processor at the clock that the firmware gives it. */
export function processorName(): string {
  const { name, frequency } = getEffectiveCpuSpecs(readStoredSettings());
  return `${name}, ${frequency} MHz`;
}

export const memoryMegabytes = board.ramKb / 1024;

/** Seconds since the desktop came up. */
export function upTime(): number {
  const starts = performance.getEntriesByName('desktop-shown');
  return (performance.now() - (starts.at(-1)?.startTime ?? 0)) / 1000;
}
