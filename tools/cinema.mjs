// Films on a page, for the tools that look at them and measure them.
import { findRoom } from './rooms.mjs';

/** The module of a film by its name, as the page asks for it. */
export function findFilm(wanted) {
  if (wanted?.endsWith('.ts')) return `/${wanted.replace(/^app\//, '')}`;
  const room = findRoom(wanted, 'films');
  if (!room) throw new Error(`no film is called ${wanted}`);
  return `/${room.slice('app/'.length)}/film.ts`;
}

/** Loads a film on a page. The functions below then stand there as `globalThis.cinema`. */
export async function openCinema(page, film, language = 'ru') {
  await page.goto('controls.html'); // For its fonts.
  await page.evaluate(prepare, [findFilm(film), language]);
}

/** Runs in the page. */
async function prepare([path, language]) {
  globalThis.i18n.currentLang = language;
  const { film } = await import(path);
  const { Renderer } = await import('/js/lib/gpu/renderer.ts');
  await document.fonts.ready;
  const open = (height) => {
    const canvas = document.createElement('canvas');
    canvas.height = height;
    canvas.width = Math.round((height * (film.aspect ?? 16 / 9)) / 2) * 2;
    const renderer = new Renderer(canvas, { isVaried: true });
    const begun = performance.now();
    const scene = film.create(renderer);
    renderer.rehearse(() => {
      const steps = scene.warm?.();
      while (steps?.next && !steps.next().done); // Long preparations come in steps.
    });
    return { canvas, renderer, scene, start: performance.now() - begun };
  };
  const draw = ({ scene, renderer }, time) => {
    const facts = scene.render(time);
    if (facts.fade) renderer.darken(facts.fade);
    return facts;
  };
  let opened;
  /** The last screen stays open, so that many single pictures need not build the film anew. */
  const screen = (height) => {
    if (opened?.canvas.height !== height) {
      opened?.renderer.dispose();
      opened = open(height);
    }
    return opened;
  };
  globalThis.cinema = {
    duration: film.duration,
    /** Pictures of these moments side by side, as the text of a file. */
    sheet({ times, height, columns, isPlain, type }) {
      const shown = screen(height);
      const { width } = shown.canvas;
      const gap = isPlain ? 0 : 14;
      const across = Math.min(columns, times.length);
      const sheet = document.createElement('canvas');
      sheet.width = across * width;
      sheet.height = Math.ceil(times.length / across) * (height + gap);
      const pen = sheet.getContext('2d');
      pen.font = '11px Arial';
      times.forEach((time, at) => {
        const facts = draw(shown, time);
        const [x, y] = [(at % across) * width, Math.floor(at / across) * (height + gap)];
        pen.drawImage(shown.canvas, x, y + gap);
        if (isPlain) return;
        const { scene = '', cam = '' } = Object(facts.shot);
        pen.fillStyle = '#000';
        pen.fillText(`${time.toFixed(2)}  ${scene} ${cam}  ${facts.polys} polygons`, x + 3, y + 11);
      });
      return sheet.toDataURL(type, 0.86).split(',')[1];
    },
    /** A part of one picture in a size of its own; one that is wider than asked for stands between black bars. */
    still({ at, cut, width, height, type = 'image/png' }) {
      const shown = screen(720);
      draw(shown, at);
      const unit = shown.canvas.width;
      const [x, y, w, h] = cut ?? [0, 0, 1, shown.canvas.height / unit];
      const picture = Object.assign(document.createElement('canvas'), { width, height });
      const pen = picture.getContext('2d');
      pen.imageSmoothingQuality = 'high';
      pen.fillRect(0, 0, width, height);
      const size = Math.min(width / w, height / h);
      const [left, top] = [(width - w * size) / 2, (height - h * size) / 2];
      pen.drawImage(shown.canvas, x * unit, y * unit, w * unit, h * unit, left, top, w * size, h * size);
      return picture.toDataURL(type, 0.86).split(',')[1];
    },
    /** A number for each picture, and how many colours it has. */
    prints(times, height) {
      const shown = screen(height);
      const { gl } = shown.renderer;
      const pixels = new Uint8Array(shown.canvas.width * height * 4);
      return times.map((time) => {
        draw(shown, time);
        gl.readPixels(0, 0, shown.canvas.width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
        let print = 0;
        for (const part of pixels) print = (Math.imul(print, 16777619) ^ part) >>> 0;
        return [print, new Set(new Uint32Array(pixels.buffer)).size];
      });
    },
    /** Draws so many frames from all over the film. */
    run(height, frames) {
      const shown = screen(height);
      const { renderer } = shown;
      const pixel = new Uint8Array(4);
      const rows = { script: [], draws: [], polys: [] };
      for (let frame = 0; frame < frames; frame++) {
        renderer.draws = 0;
        const begun = performance.now();
        const { polys } = draw(shown, (film.duration * (frame + 0.5)) / frames);
        rows.script.push(performance.now() - begun);
        renderer.gl.readPixels(0, 0, 1, 1, renderer.gl.RGBA, renderer.gl.UNSIGNED_BYTE, pixel); // Waits for the picture.
        rows.draws.push(renderer.draws);
        rows.polys.push(polys);
      }
      return { width: shown.canvas.width, start: shown.start, ...rows };
    },
  };
}
