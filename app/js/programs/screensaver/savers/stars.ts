/*
 * Flies through 950 stars by lowering their depth in each frame and dividing by it to get their
 * place on the screen. The elapsed time alone sets speed, sway and the turning of the view. A
 * galaxy of 420 points is drawn first, behind the stars, and fades as the speed rises.
 */
import type { Saver } from '../stage.ts';

const colours = ['255,255,255', '190,214,255', '255,236,190', '255,206,180', '210,255,240'];

interface Star {
  x: number;
  y: number;
  z: number;
  colour: string;
}

/** A flight through the stars that is fast at times; far away a galaxy turns. */
export const stars: Saver = ({ context, width, height, random }) => {
  const deepest = 1000;
  const newStar = (z = deepest): Star => ({
    x: (random() - 0.5) * 2200,
    y: (random() - 0.5) * 1700,
    z,
    colour: colours[Math.floor(random() ** 2 * colours.length)] as string,
  });
  const sky = Array.from({ length: 950 }, () => newStar(1 + random() * deepest));
  const galaxy = Array.from({ length: 420 }, (_, index) => {
    const arm = index % 2;
    const far = random() ** 0.6;
    // The angle grows with the distance from the middle, which winds the two arms into spirals;
    // the scatter shrinks towards their tips.
    return {
      angle: arm * Math.PI + far * 5.2 + (random() - 0.5) * 0.7 * (1.2 - far),
      far,
      light: 0.35 + random() * 0.6,
    };
  });
  let elapsed = 0;
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    // The sixth power flattens all but the peaks: a sine of 0.5 gives 0.016, and the negative half
    // of each 44 seconds gives 0.
    const warp = Math.max(0, Math.sin(elapsed / 7)) ** 6; // Long calm, then the stars become lines.
    const speed = 90 + 900 * warp;
    const turn = Math.sin(elapsed / 19) * 0.25;
    const [cx, cy] = [
      width / 2 + Math.sin(elapsed / 11) * width * 0.06,
      height / 2 + Math.cos(elapsed / 13) * height * 0.05,
    ];
    // At speed the black is translucent, so earlier frames shine through as trails.
    context.fillStyle = `rgba(0,0,0,${warp > 0.1 ? 0.35 : 1})`;
    context.fillRect(0, 0, width, height);

    const size = height * 0.16;
    for (const { angle, far, light } of galaxy) {
      const at = angle + elapsed * 0.05;
      const [x, y] = [Math.cos(at) * far * size, Math.sin(at) * far * size * 0.38];
      context.fillStyle = `rgba(${far < 0.25 ? '255,240,210' : '150,170,255'},${light * (1 - warp)})`;
      context.fillRect(cx + width * 0.24 + x - y * 0.4, cy - height * 0.22 + y + x * 0.3, 1 + (far < 0.2 ? 1 : 0), 1);
    }

    const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
    for (const star of sky) {
      const before = star.z;
      star.z -= speed * passed;
      // Checked before the division below, which would blow up near 0.
      if (star.z < 1) {
        Object.assign(star, newStar());
        continue;
      }
      const [x, y] = [star.x * cos - star.y * sin, star.x * sin + star.y * cos];
      const scale = (height * 0.8) / star.z;
      const [px, py] = [cx + x * scale, cy + y * scale];
      if (px < -50 || py < -50 || px > width + 50 || py > height + 50) {
        // Distant stars outside the view are kept, just not drawn; near ones are sent back to the
        // far end.
        if (star.z < deepest / 2) Object.assign(star, newStar());
        continue;
      }
      const near = 1 - star.z / deepest;
      const thick = Math.max(1, (1 + near * near * 3.2) * (height / 768));
      if (warp > 0.02) {
        // The scale 0.03 seconds of flight before the last position. It is smaller than the
        // present one, so the line points away from the centre.
        const old = (height * 0.8) / (before + speed * 0.03);
        context.strokeStyle = `rgba(${star.colour},${0.25 + near * 0.75})`;
        context.lineWidth = thick;
        context.beginPath();
        context.moveTo(cx + x * old, cy + y * old);
        context.lineTo(px, py);
        context.stroke();
      } else {
        context.fillStyle = `rgba(${star.colour},${0.4 + near * 0.6})`;
        context.fillRect(Math.round(px), Math.round(py), thick, thick);
      }
    }
  };
};
