/*
 * Draws the archive's short films on a canvas, one function per film, each turning a time in
 * seconds into a complete picture. Movement comes from sines, remainders and thresholds of that
 * time, with no randomness and nothing remembered between calls, so moments can be drawn in any
 * order and come out the same. Each painter first covers the whole picture and then works from
 * back to front, which makes the order of the calls the depth of the scene. Small helpers for
 * boxes, discs, polygons and titles set their own colour every time. Positions are written for a
 * picture of about 160 by 100.
 */
import { filmSize } from '#shell/films/magazine.ts';

type Pen = CanvasRenderingContext2D;
const { width, height } = filmSize;

/**
 * Rounding to whole pixels keeps the edges hard, and makes slow movement advance one pixel at a
 * time.
 */
const box = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(Math.round(x), Math.round(y), Math.round(w), Math.round(h));
};
const disc = (pen: Pen, colour: string, x: number, y: number, size: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, size, 0, Math.PI * 2);
  pen.fill();
};
/**
 * On a fresh path the first lineTo only sets the starting point, and fill closes the outline
 * itself, so the points need no moveTo and no repeated last corner.
 */
const shape = (pen: Pen, colour: string, ...points: readonly (readonly [number, number])[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};
/**
 * The text is drawn twice, first in black two pixels right and down as a shadow. The alignment is
 * put back to 'start' because the pen outlives the call.
 */
const title = (pen: Pen, text: string, colour: string, y = 52) => {
  pen.font = 'bold 19px Impact, "Arial Black", "Liberation Sans Narrow", sans-serif';
  pen.textAlign = 'center';
  pen.fillStyle = '#000000';
  pen.fillText(text, width / 2 + 2, y + 2);
  pen.fillStyle = colour;
  pen.fillText(text, width / 2, y);
  pen.textAlign = 'start';
};
/**
 * Progress from 0 to 1, held at both ends: with 8 and 12, second 7 gives 0, second 10 gives 0.5
 * and second 15 gives 1. The two bounds must differ, since their difference is the divisor.
 */
const between = (value: number, from: number, to: number) => Math.min(1, Math.max(0, (value - from) / (to - from)));

/** A castle at night, its corridors, and the key that somebody has left in the lock. */
export function paintKeepraid(pen: Pen, seconds: number): void {
  // The castle is seen before 4.5 and after 13 seconds; the corridor fills the time between.
  if (seconds < 4.5 || seconds > 13) {
    // Held at 4.5, so the castle rises 9 pixels in the opening (rise goes from 6 to -3) and then
    // stands still behind the closing title.
    const near = Math.min(seconds, 4.5);
    box(pen, '#101838', 0, 0, width, height);
    disc(pen, '#f0e8c0', 124, 26, 13);
    // A second disc in the colour of the sky, slightly shifted, cuts the moon to a crescent.
    disc(pen, '#101838', 119, 23, 12);
    const rise = 6 - near * 2;
    for (const [x, top, w] of [
      [20, 40, 24],
      [44, 56, 62],
      [106, 30, 18],
      [66, 22, 16],
    ] as const) {
      box(pen, '#282838', x, top + rise, w, 90);
      for (let tooth = 0; tooth < w; tooth += 6) box(pen, '#282838', x + tooth, top + rise - 4, 3, 5);
    }
    for (const [x, y] of [
      [28, 54],
      [72, 36],
      [112, 46],
      [60, 70],
    ] as const) {
      // Adding x gives each window its own phase, so they do not flicker together. The sine is
      // above -0.5 for two thirds of the time.
      const isLit = Math.sin(seconds * 3 + x) > -0.5;
      box(pen, isLit ? '#ffc040' : '#604818', x, y + rise, 4, 6);
    }
    box(pen, '#080c18', 0, 92, width, 8);
    if (seconds > 13) title(pen, 'KEEPRAID 3D', '#e03028');
    return;
  }
  // A passage of stone frames that come nearer, each one inside the one before it.
  box(pen, '#000000', 0, 0, width, height);
  // The fraction of a step already walked. It stays below 1, so the depth of the nearest ring
  // never reaches 0 and the divisions below hold.
  const walked = (seconds * 2.4) % 1;
  for (let ring = 0; ring < 10; ring++) {
    const depth = ring + 1 - walked;
    // At depth 1 a frame reaches 86 and 56 pixels from the centre, just beyond the picture; at
    // depth 2 it is half that. Rings are drawn from near to far, each smaller one painted over the
    // middle of the last.
    const [half, tall] = [86 / depth, 56 / depth];
    // Full light up to depth 1.7, then fading: depth 10 keeps 0.17.
    const light = Math.min(1, 1.7 / depth);
    // When walked falls back to 0, each ring takes over the place of the next one. The added whole
    // steps give it that ring's number too, so wall colours and torches come nearer without
    // jumping.
    const number = ring + Math.floor(seconds * 2.4);
    const tone = (red: number, green: number, blue: number) =>
      `rgb(${Math.round(red * light)} ${Math.round(green * light)} ${Math.round(blue * light)})`;
    const wall = number % 2 ? tone(98, 98, 116) : tone(80, 80, 98);
    shape(pen, wall, [80 - half, 50 - tall], [80 + half, 50 - tall], [80 + half, 50 + tall], [80 - half, 50 + tall]);
    shape(pen, tone(70, 52, 36), [80 - half, 50 + tall], [80 + half, 50 + tall], [80, 50]);
    shape(pen, tone(44, 44, 56), [80 - half, 50 - tall], [80 + half, 50 - tall], [80, 50]);
    if (number % 4 === 0) {
      const size = 12 / depth;
      for (const side of [-1, 1]) {
        disc(pen, `rgb(255 150 30 / ${light * 0.35})`, 80 + side * half * 0.9, 46, size * 2.4);
        disc(pen, '#ffd860', 80 + side * half * 0.9, 46 + Math.sin(seconds * 20 + side), size * 0.6);
      }
    }
  }
  // Distance of the guard, falling from 5 to 1 every 4 seconds. Counted from 4.5, he is hit at 7.3
  // (distance 2.2), the flash lasts until 7.55 (1.95), and he is gone at 8.3 (1.2) until the next
  // begins at 8.5.
  const guard = 5 - ((seconds - 4.5) % 4);
  if (guard > 1.2) {
    const size = 64 / guard;
    const isHit = guard < 2.2;
    const x = 80 + Math.sin(seconds * 2) * 9;
    // The feet follow the same division by distance as the floor, so he seems to stand on it while
    // he grows.
    const foot = 50 + 46 / guard;
    const fall = isHit ? size * 0.55 : 0;
    box(pen, '#405838', x - size * 0.18, foot - size * 0.75 + fall, size * 0.36, size * 0.5 - fall * 0.5);
    box(pen, '#e0a880', x - size * 0.1, foot - size + fall, size * 0.2, size * 0.2);
    box(pen, '#283820', x - size * 0.13, foot - size * 1.04 + fall, size * 0.26, size * 0.1);
    if (isHit && guard > 1.95) disc(pen, '#fff0a0', 80, 76, 9);
  }
  // Drawn last, so it stays in front of the guard and the flash.
  box(pen, '#484850', 75, 80, 10, 24);
  box(pen, '#808088', 77, 78, 3, 24);
}

/** A sea that has gone away, its ships, and somebody on his way to the lighthouse. */
export function paintWastrel(pen: Pen, seconds: number): void {
  // One value drives the whole change from day to night, between seconds 8 and 12. At second 10 it
  // is 0.5, and mix(216, 12) gives 114.
  const night = between(seconds, 8, 12);
  const sky = pen.createLinearGradient(0, 0, 0, 66);
  const mix = (from: number, to: number) => Math.round(from + (to - from) * night);
  sky.addColorStop(0, `rgb(${mix(216, 12)} ${mix(120, 16)} ${mix(60, 50)})`);
  sky.addColorStop(1, `rgb(${mix(255, 70)} ${mix(216, 56)} ${mix(140, 90)})`);
  pen.fillStyle = sky;
  pen.fillRect(0, 0, width, height);
  disc(pen, `rgb(255 240 180 / ${1 - night})`, 40, 44 + night * 26, 11);
  const drift = seconds * 5;
  for (let ship = 0; ship < 4; ship++) {
    // Taking off 50 moves the point where a ship wraps round to beyond the left edge, where its
    // hull, 42 wide, is out of sight.
    const x = ((ship * 74 + 40 - drift * 0.6) % 260) - 50;
    const hull = `rgb(${mix(112, 26)} ${mix(62, 22)} ${mix(40, 36)})`;
    shape(pen, hull, [x, 56], [x + 42, 52], [x + 36, 67], [x + 8, 68]);
    box(pen, hull, x + 14, 34, 2, 22);
    box(pen, hull, x + 26, 44, 9, 10);
    if (night > 0.5 && ship % 2) box(pen, '#ffc850', x + 29, 47, 2, 2);
  }
  // The tower drifts at a quarter of the pace, the ships at 0.6 and the ground streaks at one to
  // three times, which gives the scene its depth.
  const tower = 136 - drift * 0.25;
  box(pen, `rgb(${mix(240, 90)} ${mix(228, 90)} ${mix(200, 110)})`, tower, 22, 8, 44);
  for (let band = 0; band < 3; band++) box(pen, `rgb(${mix(180, 70)} ${mix(50, 26)} 40)`, tower, 28 + band * 13, 8, 6);
  if (seconds > 12.5) {
    // The lamp swings 1.3 radians to either side of pi, that is, around straight left. Reach uses
    // 190 across but 60 down, which flattens the sweep.
    const angle = Math.sin((seconds - 12.5) * 1.1) * 1.3 + Math.PI;
    const reach = (turn: number): [number, number] => [
      tower + 4 + Math.cos(angle + turn) * 190,
      22 + Math.sin(angle + turn) * 60,
    ];
    shape(pen, 'rgb(255 244 180 / 55%)', [tower + 4, 22], reach(-0.07), reach(0.07));
    disc(pen, '#fffbe0', tower + 4, 21, 4);
  }
  // The ground comes after ships, tower and beam, and hides whatever of them falls below row 66.
  box(pen, `rgb(${mix(206, 52)} ${mix(150, 44)} ${mix(88, 60)})`, 0, 66, width, 34);
  for (let wave = 0; wave < 26; wave++) {
    // A remainder keeps the sign of a negative number, so streaks past zero get 170 added. Streak
    // 0 at second 2 has drift 10: -10 becomes 160 and it enters again from the right.
    const x = ((wave * 37 - drift * (1 + (wave % 3))) % 190) + (wave * 37 - drift * (1 + (wave % 3)) < 0 ? 170 : 0);
    box(pen, `rgb(${mix(170, 38)} ${mix(116, 32)} ${mix(64, 50)})`, x, 69 + (wave % 9) * 3.4, 9, 1);
  }
  // Switches between 0 and 1 five times a second and moves the legs together and apart. The walker
  // stays in place; the land moves past him.
  const step = Math.floor(seconds * 5) % 2;
  box(pen, '#3c2c24', 62, 74, 7, 12);
  box(pen, '#c89068', 63, 69, 5, 5);
  box(pen, '#5c4030', 61, 67, 9, 3);
  box(pen, '#241c18', 62 + step, 86, 2, 6);
  box(pen, '#241c18', 67 - step, 86, 2, 6);
  box(pen, '#8c6c48', 72, 62, 1, 28);
  if (seconds > 14) title(pen, 'WASTREL 2', '#ffd060', 46);
}

/** Twelve basses and a piano, between the fourth floor and the fifth. */
export function paintPiano(pen: Pen, seconds: number): void {
  box(pen, '#6c9880', 0, 0, width, height);
  box(pen, '#c8c4a8', 0, 0, width, 36);
  // Steps are 16 wide and the shift starts again at 16, so each step lands where its neighbour
  // stood and the climb has no visible seam.
  const climb = (seconds * 7) % 16;
  for (let stair = -1; stair < 12; stair++) {
    const x = stair * 16 - climb;
    // Height is worked out from x, so a step keeps to the slope while it slides. The piano's tilt
    // of 0.33 radians and the 5.4 pixels of rise between the men match this slope of 0.34.
    const y = 96 - (stair * 16 - climb) * 0.34;
    box(pen, '#9c9c94', x, y, 17, 60);
    box(pen, '#c0c0b8', x, y, 17, 3);
  }
  const isOpen = seconds > 8;
  box(pen, '#703c20', 124, 12, 24, 34);
  if (isOpen) {
    box(pen, '#ffe090', 126, 14, 20, 32);
    box(pen, '#a04070', 131, 26, 10, 20);
    box(pen, '#e8b890', 133, 19, 6, 7);
    box(pen, '#e0e0e0', 132, 17, 8, 3);
  }
  const sway = Math.sin(seconds * 3.5);
  // The piano is drawn in its own tilted coordinates. Without the restore below, the men and the
  // notes would be turned and shifted as well.
  pen.save();
  pen.translate(78, 42 + sway);
  pen.rotate(-0.33 + sway * 0.02);
  box(pen, '#181418', -34, -16, 68, 26);
  box(pen, '#302830', -34, -18, 68, 4);
  box(pen, '#f8f8f0', -30, 0, 60, 5);
  // Leaving out 2 and 6 of every seven gives the black keys their groups of two and three.
  for (let key = 0; key < 15; key++) if (key % 7 !== 2 && key % 7 !== 6) box(pen, '#000000', -28 + key * 4, 0, 2, 3);
  pen.restore();
  for (let man = 0; man < 7; man++) {
    const x = 26 + man * 16;
    // Neighbours move in opposite directions on the same sway that rocks the piano.
    const y = 78 - man * 5.4 + (man % 2 ? sway : -sway);
    box(pen, ['#3860a0', '#a04830', '#508040'][man % 3]!, x - 4, y - 14, 10, 16);
    box(pen, '#e0a880', x - 3, y - 22, 8, 8);
    const isSinging = Math.sin(seconds * 3.5 + (man % 2) * 1.5) > -0.2;
    box(pen, '#601818', x - 1, y - 17, 4, isSinging ? 3 : 1);
    box(pen, '#404850', x - 3, y - 24, 8, 3);
  }
  for (let note = 0; note < 4; note++) {
    // Each note rises 28 pixels in about 1.7 seconds and starts again, a quarter of a cycle apart
    // from the next.
    const life = (seconds * 0.6 + note / 4) % 1;
    const x = 20 + note * 26 + Math.sin(life * 8) * 4;
    box(pen, '#202020', x, 34 - life * 28, 1, 7);
    disc(pen, '#202020', x - 1, 41 - life * 28, 2);
  }
}

/** A band in a garage. The lamps are headlights, the public sits on tyres. */
export function paintGarage(pen: Pen, seconds: number): void {
  // Jumps to 1 on each beat and falls to 0 before the next, 2.1 times a second. It brightens the
  // beams and swells the drum.
  const beat = 1 - ((seconds * 2.1) % 1);
  box(pen, '#180c1c', 0, 0, width, height);
  for (let rib = 0; rib < 16; rib++) box(pen, '#24142c', rib * 10, 0, 5, 60);
  for (let lamp = 0; lamp < 5; lamp++) {
    const swing = Math.sin(seconds * 1.4 + lamp * 1.3) * 34;
    // Bare triples, so the same colour serves the translucent beam and the solid lamp.
    const colour = ['255 60 60', '60 160 255', '255 210 60', '90 255 120', '220 80 255'][lamp]!;
    const x = 16 + lamp * 32;
    shape(pen, `rgb(${colour} / ${0.16 + beat * 0.26})`, [x, 2], [x + swing - 14, 74], [x + swing + 14, 74]);
    disc(pen, `rgb(${colour})`, x, 3, 3);
  }
  box(pen, '#483820', 8, 66, 144, 9);
  // The nod is an absolute sine at 6.6, which repeats about 2.1 times a second and so keeps the
  // pace of the beat. It is returned so that a guitar neck can dip by a third of it.
  const player = (x: number, shirt: string, phase: number) => {
    const nod = Math.abs(Math.sin(seconds * 6.6 + phase)) * 3;
    box(pen, '#182038', x - 4, 54, 4, 13);
    box(pen, '#182038', x + 2, 54, 4, 13);
    box(pen, shirt, x - 5, 38, 12, 17);
    box(pen, '#e0a880', x - 3, 29 + nod, 8, 8);
    box(pen, '#302010', x - 5, 27 + nod, 12, 5);
    return nod;
  };
  const left = player(42, '#c03030', 0);
  shape(pen, '#f0c030', [36, 48], [50, 44], [51, 50], [38, 55]);
  box(pen, '#604020', 50, 43 + left / 3, 17, 2);
  const right = player(118, '#306040', 1.2);
  shape(pen, '#60c0f0', [112, 49], [125, 46], [126, 52], [113, 56]);
  box(pen, '#604020', 96, 46 + right / 3, 17, 2);
  player(80, '#e8e8e8', 2);
  box(pen, '#a0a0a0', 79, 36, 2, 31);
  disc(pen, '#606060', 80, 36, 3);
  disc(pen, '#b02020', 80, 60, 9 + beat);
  disc(pen, '#f0f0e0', 80, 60, 7 + beat);
  // The public comes last, as dark shapes in front of the band. Odd heads sit 5 pixels lower to
  // make a second row, and every third one has an arm raised.
  for (let head = 0; head < 12; head++) {
    const y = 86 + (head % 2) * 5 - Math.abs(Math.sin(seconds * 6.6 + head)) * 6;
    disc(pen, '#080410', 6 + head * 14, y, 6);
    box(pen, '#080410', head * 14, y + 4, 13, 24);
    if (head % 3 === 0) box(pen, '#080410', 12 + head * 14, y - 14, 3, 18);
  }
}

/** A girl on a roof, a gull of steel, and more wind than the frame can hold. */
export function paintGull(pen: Pen, seconds: number): void {
  const flies = seconds > 7;
  const sky = pen.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, flies ? '#2048a8' : '#f07858');
  sky.addColorStop(1, flies ? '#a0e0f8' : '#ffe0a0');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, width, height);
  if (!flies) {
    for (let house = 0; house < 9; house++) {
      // A remainder gives uneven heights from 22 to 51 that stay the same in every frame; house 1
      // gets 22 + 7 = 29.
      const tall = 22 + ((house * 37) % 30);
      box(pen, '#583858', house * 19 - 4, 100 - tall, 17, tall);
      for (let pane = 0; pane < 6; pane++)
        if ((house + pane) % 3)
          box(pen, '#ffd080', house * 19 - 1 + (pane % 2) * 7, 104 - tall + Math.floor(pane / 2) * 8, 3, 4);
    }
    box(pen, '#382038', 0, 84, 100, 16);
    const wind = Math.sin(seconds * 5) * 3;
    shape(pen, '#302060', [56, 48], [36 + wind, 44 + wind], [34 + wind, 54], [54, 58]);
    disc(pen, '#f8d0b0', 60, 52, 8);
    shape(pen, '#302060', [50, 52], [52, 41], [66, 41], [70, 51], [62, 47]);
    // The eyes shut for 0.15 seconds in every 2.6.
    const isBlink = seconds % 2.6 < 0.15;
    for (const x of [60, 66]) {
      box(pen, '#ffffff', x - 1, isBlink ? 54 : 50, 4, isBlink ? 1 : 6);
      if (!isBlink) box(pen, '#2090c0', x, 51, 3, 5);
    }
    box(pen, '#f8f8f8', 54, 61, 12, 13);
    shape(pen, '#c02848', [55, 62], [66, 62], [40 - wind, 70 + wind]);
    box(pen, '#203060', 53, 73, 14, 8);
    box(pen, '#f8d0b0', 55, 80, 3, 5);
    box(pen, '#f8d0b0', 61, 80, 3, 5);
    // Until second 3 this is 0 and the gull's four points lie on one vertical line, so nothing
    // shows. By second 7 it has come 40 pixels left and spread its wings.
    const near = between(seconds, 3, 7);
    const x = 150 - near * 40;
    shape(pen, '#d8e0e8', [x - 20 * near, 30 + 10 * near], [x, 26], [x + 20 * near, 34 - 12 * near], [x, 32]);
    return;
  }
  for (let line = 0; line < 24; line++) {
    const angle = (line / 24) * Math.PI * 2 + seconds * 0.1;
    // The inner end of each streak runs outward from 46 to 86 pixels and starts again; the line
    // number shifts the phase so they do not pulse together.
    const from = 46 + ((seconds * 90 + line * 31) % 40);
    const at = (far: number, turn = 0): [number, number] => [
      80 + Math.cos(angle + turn) * far,
      48 + Math.sin(angle + turn) * far,
    ];
    shape(pen, 'rgb(255 255 255 / 75%)', at(from), at(150, 0.02), at(150, -0.02));
  }
  // Bank is added to one wing tip and taken from the other, which tilts the gull, while beat moves
  // both the same way, which flaps them.
  const bank = Math.sin(seconds * 1.7) * 12;
  const beat = Math.sin(seconds * 7) * 5;
  shape(pen, '#90a0b0', [80, 44], [12, 34 + bank + beat], [30, 46 + bank / 2], [78, 56]);
  shape(pen, '#d8e0e8', [80, 44], [148, 34 - bank + beat], [130, 46 - bank / 2], [82, 56]);
  shape(pen, '#f0f4f8', [70, 40], [90, 40], [94, 62], [80, 74], [66, 62]);
  shape(pen, '#f09020', [76, 70], [84, 70], [80, 82]);
  // The eyes turn white for a quarter of a second in every 1.25.
  for (const x of [73, 85]) box(pen, Math.floor(seconds * 4) % 5 ? '#30f0ff' : '#ffffff', x, 58, 4, 3);
  disc(pen, '#f8d0b0', 80, 36, 5);
  shape(pen, '#302060', [74, 36], [76, 28], [86, 29], [98, 24 + beat], [86, 36], [80, 32]);
  // Set low, at 92, to keep the title off the gull's body and rider.
  if (seconds > 13) title(pen, 'СТАЛЬНАЯ ЧАЙКА', '#ffe040', 92);
}
