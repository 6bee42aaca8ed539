import { priceCatalog } from './parts.ts';

export interface Jumpers {
  fsb: number;
  mult: number;
  b21Taped: boolean;
  vcore: string;
  jp1Protected: boolean;
  closeUdp31337: boolean;
  closeTcp12345: boolean;
  unbindNetbios139: boolean;
}

export interface BenchRecord {
  runs: number;
  cpu: string;
  video: string;
  mode: string;
}

export interface BenchResult {
  cpu: { name: string };
  gpu: { name: string };
  mode: string;
  timedemoFps: number;
  flybyFps: number;
  benchScore: number;
  warning: string;
}

/** What a clock cycle is worth, and the clock for processors that cannot be changed. */
const processors: Record<string, { work: number; clock?: number }> = {
  cindrel300a: { work: 1 },
  marrock350: { work: 0.72, clock: 350 },
  cindrel400: { work: 1.06, clock: 400 },
  cindrel233: { work: 0.95, clock: 233 },
};

/** How many million points a second a card fills, and whether it knows 32 bits. */
const cards: Record<string, { fill: number; has32: boolean }> = {
  vividane: { fill: 92, has32: true },
  blazecard2: { fill: 116, has32: false },
  video2: { fill: 7, has32: false },
};

export const videoModes: Readonly<Record<string, string>> = {
  '640x480x16': '640x480, 16 бит',
  '800x600x16': '800x600, 16 бит',
  '1024x768x32': '1024x768, 32 бита',
};

/** With contact B21 free, the card tells the board to stay at 66 MHz whatever the jumpers say. */
export const clockOf = ({ fsb, mult, b21Taped }: Jumpers): number =>
  Math.round((b21Taped ? fsb : Math.min(fsb, 66)) * mult);

/** The highest clock that a core voltage carries. */
export const stableClock = (vcore: string): number => 450 + (Number(vcore) - 2) * 260;

const nameOf = (id: string) => priceCatalog.find((part) => part.id === id)?.name ?? id;
const round = (value: number) => Math.round(value * 10) / 10;

export function benchmark({ runs, cpu, video, mode }: BenchRecord, jumpers: Jumpers): BenchResult {
  const processor = processors[cpu] ?? { work: 1 };
  const card = cards[video] ?? { fill: 7, has32: false };
  const [width = 640, height = 480, bits = 16] = mode.split('x').map(Number);
  const clock = processor.clock ?? clockOf(jumpers);
  const isTooFast = processor.clock === undefined && clock > stableClock(jumpers.vcore);
  const result = { cpu: { name: `${nameOf(cpu)} @ ${clock} MHz` }, gpu: { name: nameOf(video) }, mode };
  if (bits === 32 && !card.has32)
    return {
      ...result,
      timedemoFps: 0,
      flybyFps: 0,
      benchScore: 0,
      warning: 'Эта карта 32 бита не показывает. Ей и в 16 красиво.',
    };

  // A picture is ready when both have finished: the processor its geometry, the card its points.
  const seconds = 4.9 / (clock * processor.work) + (width * height * (bits / 16) * 2.4) / (card.fill * 1e6);
  const warmth = (runs <= 1 ? 0.94 : 1) * (1 + ((runs * 7) % 5) / 500); // The first run still reads from the disk.
  const fps = (isTooFast ? 0.6 : 1) * (warmth / seconds);
  const warning = isTooFast
    ? `На ${clock} МГц при ${jumpers.vcore} В стенд дважды завис. Инженер подул, доехали. Добавьте напряжения или снизьте шину.`
    : '';
  return { ...result, timedemoFps: round(fps), flybyFps: round(fps * 0.83), benchScore: Math.round(fps * 61), warning };
}
