/*
 * Checks the strips through a whole App: how effects follow the strips they mix, how a free
 * channel is found, and how pictures run on over a cut. Each test gets an App of its own, and
 * frames are judged by the lowest byte of their first pixel, which is enough as all the pictures
 * are grey.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { App, MW204 } from '../suite.ts';
import { cut } from './edit.ts';
import { freeChannel, newStrip, type Strip, settle, stripsOf } from './strips.ts';

let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

/**
 * Only makes the strip; a test that wants it in the film has to push it into stripsOf.
 */
const colour = (fields: Partial<Strip>) => newStrip(ctx, 'colour', fields);

test('an effect lasts as long as both of its strips, shows the mix, and goes with them', () => {
  const [black, white] = [colour({ start: 1, len: 20 }), colour({ start: 11, len: 30, machine: 2, colour: [1, 1, 1] })];
  const cross = newStrip(ctx, 'cross', { inputs: [black.id, white.id], machine: 3 });
  const strips = stripsOf(ctx.scene);
  strips.push(black, white, cross);
  settle(strips);
  expect([cross.start, cross.len]).toEqual([11, 10]);
  // Black covers frames 1 to 20 and white 11 to 40, so the cross runs from 11 to 20, all black at
  // its start and all white at its end. Past the last strip there is null.
  const shown = [5, 11, 20, 30, 99].map((frame) => {
    const image = MW204.Sequence!.frameImage(ctx, frame, 4, 4);
    return image && image.buf[0]! & 255;
  });
  expect(shown).toEqual([0, 0, 255, 255, null]);
  strips.shift();
  settle(strips);
  expect(strips).toEqual([white]);
});

test('a strip on a taken place goes to the next free channel', () => {
  const strips = [colour({ machine: 1 }), colour({ machine: 2, start: 200 }), colour({ machine: 3 })];
  // Frames 30 to 79 meet the strip on channel 1, but not the one on channel 2, which starts at
  // 200.
  expect(freeChannel(strips, colour({ start: 30 }), 1)).toBe(2);
  expect(freeChannel(strips, strips[0]!, 1)).toBe(1);
});

test('a strip of several pictures goes on where it was cut', () => {
  const picture = (grey: number) => {
    const buf = new Uint32Array(1).fill(0xff000000 | grey);
    return ctx.main.add('IM', 'Frame', { path: '', src: null, w: 1, h: 1, pix: { w: 1, h: 1, buf, flipY: false } });
  };
  const images = [10, 20, 30, 40].map(picture);
  stripsOf(ctx.scene).push(newStrip(ctx, 'image', { images, start: 1, len: 4 }));
  ctx.scene.cfra = 3;
  cut(ctx);
  expect(stripsOf(ctx.scene)).toHaveLength(2);
  const shown = [1, 2, 3, 4].map((frame) => MW204.Sequence!.frameImage(ctx, frame, 1, 1)!.buf[0]! & 255);
  expect(shown).toEqual([10, 20, 30, 40]);
});
