/*
 * Paints the glove, the effects of shooting and the texts that a shooter lays over its picture.
 * Each painter gets a pen and a size and leaves its result on the canvas. Most measures are parts
 * of that size, but `hint` counts in pixels. Where chance is used, the numbers come from a
 * generator with a fixed seed, taken in order, so one more call changes whatever is drawn after
 * it.
 */
import { soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import { blobs, fill, hudText, noise, type Pen } from './passes.ts';

type Painter = (pen: Pen, w: number, h: number) => void;

export const glove: Painter = (pen, w, h) => {
  const g = rand(45);
  fill(pen, w, h, '#26282c');
  blobs(pen, w, h, g, 16, ['60,64,70', '20,20,24', '80,84,92'], 4, 18, 0.45);
  pen.strokeStyle = 'rgba(90,94,100,0.6)';
  pen.lineWidth = 1;
  for (let scratch = 0; scratch < 12; scratch++) {
    pen.beginPath();
    pen.moveTo(g() * w, g() * h);
    pen.lineTo(g() * w, g() * h);
    pen.stroke();
  }
  noise(pen, w, h, g, 0.15, 0.3, 2);
};

/** Four pictures of a flame side by side. */
export const fire: Painter = (pen, w, h) => {
  const wide = w / 4;
  for (let frame = 0; frame < 4; frame++) {
    // A seed for each frame, 60 to 63, gives four different flames.
    const g = rand(60 + frame);
    pen.save();
    pen.beginPath();
    pen.rect(frame * wide, 0, wide, h);
    // The clip holds a flame to its own quarter. Without the `restore` below, the next clip would
    // be cut with this one and leave nothing to paint.
    pen.clip();
    // Overlapping tongues add their light, so the flame is brightest where they crowd.
    pen.globalCompositeOperation = 'lighter';
    for (let tongue = 0; tongue < 11; tongue++) {
      const far = (g() - 0.5) * 0.46;
      // Tongues far from the middle stay lower: at far = 0.23 only about 0.65 of the height is
      // left.
      const high = (0.5 + 0.45 * g()) * (1 - Math.abs(far) * 1.5);
      const lean = (g() - 0.5) * 0.22;
      for (let step = 0; step < 9; step++) {
        const k = step / 8;
        // As k goes from 0 to 1 the tongue draws in towards the middle and bends ever faster to
        // its side.
        const x = wide * (frame + 0.5 + far * (1 - 0.55 * k) + lean * k * k);
        const radius = wide * 0.17 * (1 - 0.78 * k);
        const colour = k < 0.3 ? '255,214,120' : k < 0.65 ? '255,140,40' : '230,70,16';
        soft(pen, x, h * (0.93 - k * high * 0.86), radius, radius * 1.6, colour, 0.26);
      }
    }
    pen.restore();
  }
};

/** What comes out of a barrel. */
export const flash: Painter = (pen, w, h) => {
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, 'rgba(255,250,220,1)');
  light.addColorStop(0.25, 'rgba(255,200,90,1)');
  light.addColorStop(0.5, 'rgba(255,140,40,0.75)');
  light.addColorStop(1, 'rgba(255,90,10,0)');
  pen.fillStyle = light;
  // Turns an angle and a distance from the centre into a point; 0.5 is the edge, where the light
  // has faded to nothing.
  const at = (far: number, angle: number): [number, number] => [
    w * (0.5 + far * Math.cos(angle)),
    h * (0.5 + far * Math.sin(angle)),
  ];
  for (let spike = 0; spike < 7; spike++) {
    const angle = (2 * Math.PI * spike) / 7;
    pen.beginPath();
    pen.moveTo(w / 2, h / 2);
    pen.lineTo(...at(0.2, angle - 0.22));
    pen.lineTo(...at(0.5, angle));
    pen.lineTo(...at(0.2, angle + 0.22));
    pen.fill();
  }
  pen.beginPath();
  // At 0.22 the disc reaches just past the shoulders of the spikes at 0.2 and hides where they
  // join.
  pen.arc(w / 2, h / 2, 0.22 * w, 0, 2 * Math.PI);
  pen.fill();
};

export const smoke: Painter = (pen, w, h) => {
  const g = rand(52);
  for (let puff = 0; puff < 18; puff++) {
    const [x, y, r] = [w * (0.3 + 0.4 * g()), h * (0.3 + 0.4 * g()), w * (0.12 + 0.2 * g())];
    soft(pen, x, y, r, r, '200,196,190', 0.9);
  }
};

/** Breaks off where one would like to know more. */
export const tip = [
  'Совет: если вещи пошли сами, не стреляйте, а ищите, кто открыл калитку. Открывает её всегда тот, кому в деревне ду',
  'Смотри совет (8).',
] as const;

export const hint: Painter = (pen) => {
  tip.forEach((text, row) => {
    // The tops are at 4 and 32, so letters of 21 end at 53 and fit the height of 56.
    hudText(pen, 6, 4 + 28 * row, text, 21, '#eeeee6', true);
  });
};

/** Where it hurts. */
export const hit: Painter = (pen, w, h) => {
  const colour = pen.createLinearGradient(0, 0, w, 0);
  colour.addColorStop(0, 'rgba(200,20,20,0)');
  colour.addColorStop(0.5, 'rgba(230,30,30,1)');
  colour.addColorStop(1, 'rgba(200,20,20,0)');
  pen.fillStyle = colour;
  pen.beginPath();
  // Two curves share their ends and make a crescent. In the middle the upper one passes at 0.25 h
  // and the lower one at 0.5 h, since a curve goes only halfway to its control point.
  pen.moveTo(0, 0.7 * h);
  pen.quadraticCurveTo(w / 2, -0.2 * h, w, 0.7 * h);
  pen.quadraticCurveTo(w / 2, 0.3 * h, 0, 0.7 * h);
  pen.fill();
};
