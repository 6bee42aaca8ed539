/*
 * Paints pictures on a 2D canvas: fur, a written page, feathers, a book cover, wood and a
 * blackboard. Each painter first covers the whole w by h with a ground colour and then lays its
 * marks over it, so the order of the steps decides what hides what. Positions scale with w and h,
 * but many mark sizes are fixed pixels, so a larger canvas looks sparser. Scattered marks take
 * their numbers in turn from a seeded generator; adding or moving one draw shifts the marks after
 * it.
 */
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/** Fluffy pastel fur. */
export const furTex: TexturePainter = (pen, w, h) => {
  const g = rand(91);
  // The yellow stands in the list twice, so it is picked about 2 times in 7 and each other colour
  // 1 in 7.
  const colours = ['#f59cc8', '#fbe48a', '#a8dcf2', '#f7b48e', '#d4b8f2', '#fbe48a', '#fdf6f0'];
  const pick = () => colours[Math.floor(g() * colours.length)]!;
  pen.fillStyle = '#fbe6dc';
  pen.fillRect(0, 0, w, h);
  // Blobs let the ones beneath show through. The alpha has to return to 1 before the hairs, or
  // they would be dimmed as well.
  pen.globalAlpha = 0.6;
  for (let blob = 0; blob < 60; blob++) {
    pen.fillStyle = pick();
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 20 + 40 * g(), 14 + 30 * g(), g() * Math.PI, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.globalAlpha = 1;
  for (let hair = 0; hair < 4200; hair++) {
    const [x, y] = [g() * w, g() * h];
    pen.strokeStyle = g() < 0.3 ? 'rgba(255,255,255,0.75)' : pick();
    pen.lineWidth = 0.8 + 1.4 * g();
    const [way, length] = [2 * Math.PI * g(), 2 + 6 * g()];
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + Math.cos(way) * length, y + Math.sin(way) * length);
    pen.stroke();
  }
};

/** A lined page, written full. */
export const pageTex: TexturePainter = (pen, w, h) => {
  const g = rand(93);
  pen.fillStyle = '#f6f2e8';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = 'rgba(120,150,200,0.45)';
  pen.lineWidth = 1;
  for (let y = 0.12 * h; y < h; y += 0.075 * h) {
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(w, y);
    pen.stroke();
  }
  pen.strokeStyle = 'rgba(40,50,120,0.75)';
  pen.lineWidth = 1.2;
  // The writing keeps the spacing of the rules but starts 0.01 h higher, which is 3.4 pixels above
  // its rule when h is 340. It stops before 0.8 h, giving ten written lines over twelve rules, so
  // the last two rules stay empty.
  for (let y = 0.11 * h; y < 0.8 * h; y += 0.075 * h) {
    let x = 0.08 * w;
    pen.beginPath();
    pen.moveTo(x, y);
    // The limit is drawn anew for each point, between 0.75 and 0.95 of the width, so the lines end
    // unevenly.
    while (x < w * (0.75 + 0.2 * g())) {
      x += 2 + 4 * g();
      pen.lineTo(x, y - 4 * g());
      // About one point in eight lifts the pen and skips 4 pixels, which leaves a gap between
      // words.
      if (g() >= 0.12) continue;
      x += 4;
      pen.moveTo(x, y);
    }
    pen.stroke();
  }
};

/** White feathers with dark flecks. */
export const owlTex: TexturePainter = (pen, w, h) => {
  const g = rand(94);
  pen.fillStyle = '#f2f0ea';
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = 1;
  for (let feather = 0; feather < 1400; feather++) {
    const [x, y] = [g() * w, g() * h];
    pen.strokeStyle = g() < 0.5 ? 'rgba(255,255,255,0.8)' : 'rgba(200,198,190,0.6)';
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + (g() - 0.5) * 5, y + 3 + 4 * g());
    pen.stroke();
  }
  for (let fleck = 0; fleck < 420; fleck++) {
    // Flecks keep out of the top 15 percent of the picture.
    const [x, y] = [g() * w, 0.15 * h + 0.85 * h * g()];
    pen.fillStyle = `rgba(${30 + 30 * g()},${30 + 30 * g()},${34 + 30 * g()},${0.7 + 0.3 * g()})`;
    pen.beginPath();
    pen.ellipse(x, y, 1.5 + 3.5 * g(), 1 + 2 * g(), (g() - 0.5) * 0.6, 0, 2 * Math.PI);
    pen.fill();
  }
};

/** The cover of the schoolbook on potions. */
export const bookTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#e8eef4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#3a5a8a';
  pen.fillRect(0, 0.62 * h, w, 0.38 * h);
  pen.fillStyle = '#2a3a5a';
  pen.textAlign = 'center';
  pen.font = `bold ${Math.round(0.11 * h)}px Georgia, serif`;
  pen.fillText('ЗЕЛЬЯ', w / 2, 0.3 * h);
  pen.font = `${Math.round(0.07 * h)}px Georgia, serif`;
  pen.fillText('5 курс', w / 2, 0.44 * h);
};

/** The grain of wood. */
export function grain(
  pen: CanvasRenderingContext2D,
  w: number,
  h: number,
  base: string,
  dark: string,
  light: string,
  seed: number,
  vertical: boolean,
): void {
  const g = rand(seed);
  pen.fillStyle = base;
  pen.fillRect(0, 0, w, h);
  // The stroke runs along one side and is scattered across the other; swapping the two here lets
  // one loop serve both directions.
  const [across, along] = vertical ? [w, h] : [h, w];
  for (let stroke = 0; stroke < 90; stroke++) {
    const p = g() * across;
    pen.strokeStyle = g() < 0.55 ? dark : light;
    pen.globalAlpha = 0.12 + 0.22 * g();
    pen.lineWidth = 0.6 + 2.2 * g();
    const [amplitude, phase] = [2 + 5 * g(), 6 * g()];
    pen.beginPath();
    // Gives 25 points from edge to edge. The first lineTo of an empty path acts as a moveTo, so no
    // separate start is needed.
    for (let s = 0; s <= 24; s++) {
      const q = (s / 24) * along;
      const offset = p + Math.sin(0.05 * q + phase) * amplitude;
      if (vertical) pen.lineTo(offset, q);
      else pen.lineTo(q, offset);
    }
    pen.stroke();
  }
  // The pen belongs to the caller, who would otherwise go on painting with the faint alpha of the
  // last stroke.
  pen.globalAlpha = 1;
}

/** What the last lesson has left on the blackboard. */
export const boardTex: TexturePainter = (pen, w, h) => {
  const g = rand(17);
  pen.fillStyle = '#24443a';
  pen.fillRect(0, 0, w, h);
  for (let smear = 0; smear < 26; smear++) {
    pen.fillStyle = `rgba(220,230,220,${0.015 + g() * 0.035})`;
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 30 + g() * 90, 8 + g() * 20, g() - 0.5, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.strokeStyle = pen.fillStyle = 'rgba(240,244,236,0.88)';
  pen.lineWidth = 2.2;
  const [cx, cy, radius] = [w * 0.74, h * 0.5, h * 0.36];
  for (const part of [1, 0.86]) {
    pen.beginPath();
    pen.arc(cx, cy, radius * part, 0, 2 * Math.PI);
    pen.stroke();
  }
  pen.beginPath();
  // A seven-pointed star in one line: each step goes 3/7 of a turn, starting from the top at −π/2.
  // Since 3 and 7 share no factor, all seven corners are met, and point 7 lands on the first again
  // and closes the star. The factor 0.86 puts the corners on the inner ring.
  for (let point = 0; point <= 7; point++) {
    const angle = (point * 3 * 2 * Math.PI) / 7 - Math.PI / 2;
    pen.lineTo(cx + Math.cos(angle) * radius * 0.86, cy + Math.sin(angle) * radius * 0.86);
  }
  pen.stroke();
  pen.font = `italic bold ${Math.round(h * 0.1)}px Georgia, "Liberation Serif", serif`;
  pen.fillText('Контрольная!', w * 0.05, h * 0.18);
  pen.font = `italic ${Math.round(h * 0.075)}px Georgia, "Liberation Serif", serif`;
  ['1. Зелье бодрости — 200 мл', '2. Куда пропало 50 мл?', '3. Почему Жора не спит?'].forEach((line, at) => {
    pen.fillText(line, w * 0.06, h * (0.38 + at * 0.15));
  });
  pen.strokeStyle = 'rgba(250,210,120,0.8)';
  pen.beginPath();
  pen.moveTo(w * 0.05, h * 0.22);
  pen.lineTo(w * 0.42, h * 0.21);
  pen.stroke();
};
