import { board, getEffectiveCpuSpecs, getPciDevices } from './machine.ts';
import type { Settings } from './settings.ts';

/** One step of the self-test: what it shows, and how long it then takes. */
export interface Step {
  show(screen: HTMLElement): void;
  wait: number;
}

/** Adds a line of text; `id` marks the places that later steps write to. */
const line = (text: string, id?: string) => (screen: HTMLElement) => {
  const row = document.createElement('div');
  row.textContent = text || ' ';
  if (id) row.id = id;
  screen.append(row);
};

export function selfTestSteps(settings: Settings): { header: Step[]; afterMemory: Step[] } {
  const { frequency, name } = getEffectiveCpuSpecs(settings);
  const drives = ['primaryMaster', 'secondaryMaster'] as const;
  return {
    header: [
      { show: line(`${board.firmware}, Copyright (C) 1984-98, Ostrell Software`), wait: 0 },
      { show: line(''), wait: 300 },
      { show: line(`${name} CPU at ${frequency}MHz`), wait: 0 },
    ],
    afterMemory: [
      ...drives.map((drive) => ({ show: line(`Detecting IDE ... ${board.drives[drive].model}`), wait: 350 })),
      ...getPciDevices(settings).map((device) => ({
        show: line(
          [device.bus, device.device, device.function, device.vendor, device.id, device.class, device.irq].join('  '),
        ),
        wait: 60,
      })),
      { show: line(''), wait: 500 },
    ],
  };
}
