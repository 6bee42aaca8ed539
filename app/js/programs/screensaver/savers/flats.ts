/*
 * Paints the front of a house with 22 by 9 windows at night, in falling snow. The outer function
 * builds rooms and flakes once; the function it returns takes the seconds passed, advances the
 * timers and repaints everything from back to front: sky, house, windows, ground, snow. Now and
 * then a pattern of rows takes over the lights for some seconds. The rooms' own timers run on
 * under it, so their state is simply there again when the pattern ends.
 */
import { between, pick } from '#lib/random.ts';
import type { Saver } from '../stage.ts';
import { signs } from './window-signs.ts';

const lamps = ['#ffdc8c', '#ffc468', '#ffecc0', '#ffb088', '#d8ecff', '#b8ffb8'];

interface Room {
  lamp: string;
  isLit: boolean;
  hasTelevision: boolean;
  /** Seconds until somebody comes to the switch. */
  change: number;
  /** Share of the window that a curtain covers. */
  curtain: number;
  /** Somebody stands at the window. */
  visitor: number;
}

/** A block of flats over the way, on a winter night. Who looks long enough may be greeted. */
export const flats: Saver = ({ context, width, height, random }) => {
  const columns = 22;
  const floors = 9;
  // Three cells more than there are columns leave 1.5 cells free on each side: a width of 1000
  // gives cells of 40 and a house that starts at 60.
  const cell = width / (columns + 3);
  const storey = (height * 0.78) / floors;
  const [left, top] = [cell * 1.5, height * 0.12];
  const newRoom = (): Room => ({
    lamp: pick(random, lamps),
    isLit: random() < 0.42,
    hasTelevision: random() < 0.16,
    change: 2 + random() * 50,
    curtain: pick(random, [0, 0, 0.2, 0.3, 0.5]),
    visitor: 0,
  });
  // Rooms lie floor by floor, so index 25 is column 3 of floor 1.
  const rooms = Array.from({ length: columns * floors }, newRoom);
  const snow = Array.from({ length: 190 }, () => ({
    x: random() * width,
    y: random() * height,
    near: 0.3 + random() * 0.7,
  }));
  let elapsed = 0;
  let untilSign = 24;
  // Here `x` and `y` are the column and floor of the pattern's top left window, and `left` is the
  // seconds it still has.
  let sign: { rows: string[]; x: number; y: number; left: number } | undefined;

  const drawRoom = (room: Room, column: number, floor: number) => {
    const [w, h] = [cell * 0.56, storey * 0.52];
    const [x, y] = [left + (column + 0.22) * cell, top + (floor + 0.26) * storey];
    const row = sign ? floor - sign.y : -1;
    // A sign lives 7 seconds, but in the first and last half second the rooms still show their own
    // lights, so the pattern stands for 6.
    const isSign = sign !== undefined && sign.left < 6.5 && sign.left > 0.5;
    // Windows outside the pattern need no check of their own: a missing row gives undefined and
    // `charAt` beyond a row gives an empty string, neither of which is '#'.
    const isPoint = isSign && sign?.rows[row]?.charAt(column - sign.x) === '#';
    const isLit = isSign ? isPoint : room.isLit;
    // The product of the sines stays between -1 and 1, so blue runs from 60 to 240. Column and
    // floor shift the waves, or all televisions would flicker in step.
    const blue = 150 + 90 * Math.sin(elapsed * 9 + column * 7) * Math.sin(elapsed * 3.7 + floor);
    // A television shows only in a dark room, and not during a sign, where its glow would blur the
    // pattern.
    context.fillStyle = isLit
      ? room.lamp
      : room.hasTelevision && !isSign
        ? `rgb(30 ${blue * 0.45} ${blue})`
        : '#161c34';
    context.fillRect(x, y, w, h);
    if (isLit) {
      context.fillStyle = 'rgba(120,50,20,.35)';
      // Each side gets 0.6 of the curtain's share: at 0.5 that is 0.3 of the window left and
      // right, with 0.4 open between them.
      context.fillRect(x, y, w * room.curtain * 0.6, h);
      context.fillRect(x + w * (1 - room.curtain * 0.6), y, w * room.curtain * 0.6, h);
    }
    if (room.visitor > 0 && isLit) {
      context.fillStyle = '#2c1c24';
      context.beginPath();
      // An angle of 7 is more than a full turn of about 6.28, so the head is a closed circle.
      context.arc(x + w * 0.55, y + h * 0.45, h * 0.15, 0, 7);
      context.fill();
      context.fillRect(x + w * 0.38, y + h * 0.58, w * 0.34, h * 0.42);
    }
    // The bars come after lamp, curtains and visitor because they have to lie over them.
    context.fillStyle = '#0c1020';
    context.fillRect(x + w / 2 - 0.5, y, Math.max(1, w * 0.05), h);
    context.fillRect(x, y + h * 0.3, w, Math.max(1, h * 0.03));
    context.fillStyle = '#3c4468';
    context.fillRect(x - 1, y + h, w + 2, Math.max(1, h * 0.07)); // Snow on the sill.
  };

  return (seconds) => {
    // A late frame counts as a tenth of a second at most, so nothing leaps after a pause.
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    const sky = context.createLinearGradient(0, 0, 0, height);
    sky.addColorStop(0, '#0a0e28');
    sky.addColorStop(1, '#2c2c50');
    context.fillStyle = sky;
    context.fillRect(0, 0, width, height);
    context.fillStyle = '#20264a';
    context.fillRect(left - cell * 0.2, top - storey * 0.15, columns * cell + cell * 0.4, height);
    context.fillStyle = '#30386a';
    context.fillRect(left - cell * 0.3, top - storey * 0.25, columns * cell + cell * 0.6, storey * 0.12);
    context.fillStyle = '#191e3c';
    for (let floor = 1; floor < floors; floor++)
      context.fillRect(left - cell * 0.2, top + floor * storey, columns * cell + cell * 0.4, 1);
    for (let column = 0; column <= columns; column += 2) context.fillRect(left + column * cell, top, 1, height);

    untilSign -= passed;
    // The next sign is at least 45 seconds away and this one lasts 7, so two never overlap.
    if (untilSign < 0) {
      const rows = pick(random, signs);
      // Rows may differ in length; the longest one decides how the sign is centred. A width of 15
      // starts at column 3.
      const wide = Math.max(...rows.map((row) => row.length));
      sign = { rows, x: Math.floor((columns - wide) / 2), y: between(random, 1, floors - rows.length - 1), left: 7 };
      untilSign = 45 + random() * 60;
    }
    if (sign) {
      sign.left -= passed;
      if (sign.left < 0) sign = undefined;
    }
    rooms.forEach((room, index) => {
      room.change -= passed;
      room.visitor -= passed;
      if (room.change < 0) {
        // The new state does not depend on the old one, so a lit room may well stay lit.
        room.isLit = random() < 0.4;
        room.change = 6 + random() * 70;
        if (random() < 0.2) room.visitor = 4 + random() * 6;
      }
      drawRoom(room, index % columns, Math.floor(index / columns));
    });

    context.fillStyle = '#c8d4f0';
    context.fillRect(0, height * 0.955, width, height);
    context.fillStyle = '#8c9cc8';
    context.fillRect(0, height * 0.975, width, height);
    for (const flake of snow) {
      // Near flakes fall faster and are drawn larger and brighter: at a height of 768, `near` 1
      // falls 78 pixels a second and 0.3 falls 36.
      flake.y += (18 + 60 * flake.near) * passed * (height / 768);
      flake.x += Math.sin(elapsed * 0.7 + flake.near * 30) * 14 * passed;
      if (flake.y > height) Object.assign(flake, { y: -4, x: random() * width });
      context.fillStyle = `rgba(240,244,255,${0.35 + flake.near * 0.6})`;
      const dot = Math.max(1, flake.near * 3 * (height / 768));
      context.fillRect(flake.x, flake.y, dot, dot);
    }
  };
};
