// Paints large wallpapers aside, so that the desktop never waits for its background.
import { paintOn } from './paint.ts';
import { painters } from './painters.ts';

self.addEventListener('message', async ({ data: { id, width, height } }) => {
  const canvas = new OffscreenCanvas(width, height);
  const painter = painters[id];
  const isComplete = painter !== undefined && paintOn(canvas.getContext('2d')!, painter, width, height);
  self.postMessage(isComplete ? await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 }) : undefined);
});
