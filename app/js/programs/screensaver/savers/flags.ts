/*
 * Flies flags towards the viewer out of the dark, using the start logo turned into an SVG image. A
 * flag that has come too near or left the screen begins again far away, so the flock keeps its
 * size.
 */
import { places } from '#shell/icons/places.ts';
import { layer } from '#shell/icons.ts';
import type { Saver } from '../stage.ts';

/** Flags of the system come flying out of the dark. */
export const flags: Saver = ({ context, width, height, random }) => {
  const picture = new Image();
  const art = places['start-logo']?.large ?? '';
  picture.src = `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="0 0 32 32" shape-rendering="crispEdges">${layer(art, '')}</svg>`,
  )}`;
  const newFlag = (z = 1) => ({ x: (random() - 0.5) * 2.6, y: (random() - 0.5) * 2, z, phase: random() * 6 });
  // Starting depths are spread from 0.05 to 1.05, so the flags do not arrive as one wave.
  const flock = Array.from({ length: 34 }, () => newFlag(0.05 + random()));
  let elapsed = 0;
  context.imageSmoothingEnabled = false;
  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
    // Far flags are painted first, so near ones cover them.
    flock.sort((a, b) => b.z - a.z);
    for (const flag of flock) {
      flag.z -= passed * 0.13;
      // Dividing by depth gives perspective: 0.5 makes a tenth of the height, 0.1 a half.
      const size = (height * 0.05) / flag.z;
      const x = width / 2 + (flag.x * height * 0.3) / flag.z;
      const y = height / 2 + (flag.y * height * 0.3) / flag.z + Math.sin(elapsed * 2 + flag.phase) * size * 0.06;
      const isGone = flag.z < 0.04 || x < -size || x > width + size || y < -size || y > height + size;
      if (isGone) Object.assign(flag, newFlag());
      else if (picture.complete) {
        // A new flag at depth 1 starts at 0.15 and is opaque from about 0.72.
        context.globalAlpha = Math.min(1, (1.05 - flag.z) * 3);
        context.drawImage(
          picture,
          Math.round(x - size / 2),
          Math.round(y - size / 2),
          Math.round(size),
          Math.round(size),
        );
      }
    }
    context.globalAlpha = 1;
  };
};
