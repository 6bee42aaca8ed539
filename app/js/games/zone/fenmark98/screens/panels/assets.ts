import type { Lifetime } from '#lib/lifetime.ts';
import * as faces from '../faces/faces.ts';
import type { Image } from '../faces/render.ts';
import * as icons from '../icons/icons.ts';
import { imageToCanvas } from '../skin/paint.ts';
import type { Wish } from './assets-worker.ts';

interface Wanted {
  look?: string;
  id?: string;
  px?: number;
  onReady?: () => void;
}

interface Entry extends Wanted {
  key: string;
  isDone: boolean;
  ready: (() => void)[];
}

/** Faces of everybody, kept as long as the page: they took long enough. */
const portraits = new Map<string, Image>();
const addresses = new Map<string, string>();

const first = [
  ...['kovrin', 'beard', 'owl', 'quillan', 'cardan', 'sultan', 'noah', 'solvane', 'loner', 'loner2', 'bandit'],
  ...['bandit2', 'ferrisk', 'brackwen', 'merc', 'grumlet', 'military', 'zombie'],
  ...faces.MUTANTS,
];

/** Faces and icons that are still to be painted: a little in each frame, and first what somebody looks at. */
export class Assets {
  /** Pixels of an icon's cell, as the screens show them. */
  cell = 40;
  readonly queue: Entry[] = [];
  private readonly known = new Map<string, Entry>();
  private iconQueue: string[] = [];
  private job: { entry: Entry; step(ms: number): Image | undefined } | undefined;
  private warmedFor: object | undefined;
  /** Paints instead of this thread. */
  private worker: Worker | undefined;

  /** From now on the queue only waits for what another thread paints, if one can be had. */
  paintAside(life: Lifetime): void {
    try {
      const worker = new Worker(new URL('./assets-worker.ts', import.meta.url), { type: 'module' });
      life.onEnd(() => worker.terminate());
      worker.onerror = () => {
        this.worker = undefined;
        if (this.job) this.job = this.begin(this.job.entry);
      };
      this.worker = worker;
    } catch {
      // Then they are painted here, a little in each frame.
    }
  }

  private begin(entry: Entry): NonNullable<Assets['job']> {
    const { look, id = '', px = this.cell } = entry;
    const { worker } = this;
    if (!worker) return { entry, step: (look === undefined ? icons.job(id, px) : faces.job(look)).step };
    let image: Image | undefined;
    worker.onmessage = ({ data }: MessageEvent<Image>) => {
      image = look === undefined ? icons.keep(id, px, data) : data;
    };
    worker.postMessage((look === undefined ? { id, px } : { look }) satisfies Wish);
    return { entry, step: () => image };
  }

  /** Once for each game: everybody's faces, then what he carries, then what traders have, then all the rest. */
  warmAssets(game: object, carried: Iterable<string>): void {
    if (this.warmedFor === game) return;
    this.warmedFor = game;
    for (const look of first) this.queueAsset({ look });
    this.iconQueue = [...new Set(carried)];
  }

  queueAsset(wanted: Wanted, front = false): void {
    const { look, id, px = this.cell, onReady } = wanted;
    const key = look === undefined ? `i:${id}@${px}` : `p:${look}`;
    let entry = this.known.get(key);
    if (!entry) {
      entry = { ...wanted, px, key, isDone: false, ready: [] };
      this.known.set(key, entry);
      this.queue.push(entry);
    }
    if (onReady) {
      if (entry.isDone) onReady();
      else entry.ready.push(onReady);
    }
    const place = this.queue.indexOf(entry);
    if (front && place > 0) this.queue.unshift(...this.queue.splice(place, 1));
  }

  queuePortrait(look: string, onReady?: () => void, front = false): void {
    this.queueAsset({ look, ...(onReady && { onReady }) }, front);
  }

  pumpAssets(ms: number, now = () => performance.now()): void {
    const start = now();
    while (now() - start < ms) {
      if (!this.job) {
        const entry = this.next();
        if (!entry) return;
        const { look, id, px = this.cell } = entry;
        if (look === undefined ? icons.cached(id!, px) : portraits.has(look)) {
          this.finish(entry);
          continue;
        }
        this.job = this.begin(entry);
      }
      const { entry, step } = this.job;
      const image = step(Math.max(0.5, ms - (now() - start)));
      if (!image) return;
      this.job = undefined;
      if (entry.look !== undefined) portraits.set(entry.look, image);
      this.finish(entry);
      if (now() === start) return; // The clock stands still: one at a time, then.
    }
  }

  private next(): Entry | undefined {
    const waiting = this.queue.shift();
    if (waiting) return waiting;
    const id = this.iconQueue.shift();
    if (id === undefined) return undefined;
    this.queueAsset({ id });
    return this.queue.shift() ?? this.next();
  }

  private finish(entry: Entry): void {
    entry.isDone = true;
    for (const tell of entry.ready.splice(0)) tell();
  }

  /** `loner` stands in for looks that nobody has painted. */
  lookOf(look: string): string {
    return faces.has(look) ? look : 'loner';
  }

  portrait(look: string): Image | undefined {
    return portraits.get(look);
  }

  faceUrl(look: string): string | undefined {
    const image = portraits.get(look);
    return image && this.address(`p:${look}`, image);
  }

  iconUrl(id: string, px = this.cell): string | undefined {
    const image = icons.cached(id, px);
    return image && this.address(`i:${id}@${px}`, image);
  }

  private address(key: string, image: Image): string {
    const known = addresses.get(key) ?? imageToCanvas(image).toDataURL();
    addresses.set(key, known);
    return known;
  }
}
