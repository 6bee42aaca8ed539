/*
 * Turns wallpaper ids into JPEG data addresses and keeps the finished ones in a cache keyed by id
 * and size. `url` answers at once, if need be with a two-colour sketch, and starts the import of
 * the painters; when they arrive, `refresh` asks `url` again for the places that show the picture.
 * `prepare` takes another way: a worker paints the base size, and the result lands in the same
 * cache.
 */
import { dataAddress } from '../lib/data-address.ts';
import { getDisplaySettings } from './display/settings.ts';
import { height, width } from './wallpapers/brush.ts';
import { wallpapers } from './wallpapers/catalogue.ts';
import { type Painter, paintOn } from './wallpapers/paint.ts';

/** All built-in wallpapers, painted when they are asked for. The painters are loaded with the first of them. */
class WallpaperArt {
  readonly BASE_W = width;
  readonly BASE_H = height;
  /**
   * Without a prototype, `id in this.painters` is not true for names such as `toString`.
   */
  readonly painters: Record<string, Painter> = Object.create(null);
  private readonly cache = new Map<string, string>();
  private readonly inWork = new Map<string, Promise<void>>();
  private loading: Promise<void> | undefined;

  has(id: string): boolean {
    return id in this.painters || Object.hasOwn(wallpapers, id);
  }

  isReady(id: string): boolean {
    return this.cache.has(`${id}:${width}x${height}`);
  }

  /** The picture as a JPEG data address, or an empty text. Until the painters are there, only its colours. */
  url(id: string, w = width, h = height): string {
    if (!this.has(id)) return '';
    const key = `${id}:${w}x${h}`;
    const known = this.cache.get(key);
    if (known) return known;
    // This call still answers with the sketch; `refresh` replaces it on the page once the shared
    // import is done.
    if (!this.painters[id]) this.load().then(() => this.refresh(id));
    try {
      const canvas = document.createElement('canvas');
      canvas.width = w;
      canvas.height = h;
      const complete = paintOn(canvas.getContext('2d')!, this.painters[id] ?? this.firstSketch(id), w, h);
      const picture = canvas.toDataURL('image/jpeg', 0.9);
      // A sketch, or a picture that still lacks something, is not kept, or later calls would go on
      // getting it.
      if (complete) this.cache.set(key, picture);
      return picture;
    } catch (error) {
      console.warn(`The wallpaper ${id} could not be painted`, error);
      return '';
    }
  }

  /** Paints the full picture aside; afterwards `url` has it at once. */
  prepare(id: string): Promise<void> {
    if (this.isReady(id)) return Promise.resolve();
    let work = this.inWork.get(id);
    if (!work) {
      // Callers that come while the worker paints share one promise. It is dropped on failure too,
      // so a later call can try again.
      work = this.paintAside(id).finally(() => this.inWork.delete(id));
      this.inWork.set(id, work);
    }
    return work;
  }

  /** Forgets and redraws one wallpaper wherever it is shown. */
  refresh(id: string): void {
    // The colon keeps an id from also clearing longer ids that begin with it.
    for (const key of this.cache.keys()) if (key.startsWith(`${id}:`)) this.cache.delete(key);
    for (const element of document.querySelectorAll<HTMLElement>('[data-wall-art]')) {
      if (element.dataset.wallArt !== id) continue;
      const { wallW = width, wallH = height } = element.dataset;
      element.style.backgroundImage = `url("${this.url(id, Number(wallW), Number(wallH))}")`;
    }
    this.showOnDesktop(id);
  }

  private showOnDesktop(id: string): void {
    const settings = getDisplaySettings();
    if (settings.wallpaper !== id) return;
    window.appDialogs?.applyWallpaperMode(document.getElementById('desktop'), settings.wallpaperMode, id);
  }

  private load(): Promise<void> {
    // The promise is kept, so the import is started once; a painter already entered under an id is
    // not replaced.
    this.loading ??= import('./wallpapers/painters.ts').then(({ painters }) => {
      for (const [id, painter] of Object.entries(painters)) this.painters[id] ??= painter;
    });
    return this.loading;
  }

  private firstSketch(id: string): Painter {
    const [upper, lower] = wallpapers[id]?.colours ?? ['#000', '#000'];
    return {
      paint: (context) => {
        const gradient = context.createLinearGradient(0, 0, 0, height);
        gradient.addColorStop(0, upper);
        gradient.addColorStop(1, lower);
        context.fillStyle = gradient;
        context.fillRect(0, 0, width, height);
        return false;
      },
    };
  }

  private async paintAside(id: string): Promise<void> {
    const worker = new Worker(new URL('./wallpapers/worker.ts', import.meta.url), { type: 'module' });
    try {
      const picture = await new Promise<Blob | undefined>((done, fail) => {
        worker.onmessage = ({ data }) => done(data);
        worker.onerror = fail;
        worker.postMessage({ id, width, height });
      });
      // The key must be spelled as in `url` and `isReady`, for example `rain:1024x768`. Without a
      // picture nothing is stored, yet `prepare` still resolves.
      if (picture) this.cache.set(`${id}:${width}x${height}`, await dataAddress(picture));
    } finally {
      worker.terminate();
    }
  }
}

export const wallpaperArt = new WallpaperArt();

declare global {
  interface Window {
    wallpaperArt: WallpaperArt;
  }
}
window.wallpaperArt = wallpaperArt;
