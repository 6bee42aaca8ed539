/*
 * Holds a table of painter functions keyed by id, each drawing one cone picture through the
 * ConeKit it is handed. Coordinates treat the picture as about 100 wide and 140 tall, with y
 * growing downward. Each painter begins with k.sky and calls k.front once, with backdrop shapes
 * before that call and the main subject after it. Later shapes cover earlier ones, so the order of
 * calls is part of the drawing. The helpers above the table are props shared by several painters;
 * they keep no state and place themselves purely from their arguments.
 */
import { dark, light } from '../../kit/lumeway/figures/ink.ts';
import {
  book,
  type ConeKit,
  type ConePainter,
  curtains,
  gem,
  ground,
  look,
  rose,
  scatter,
  vapour,
  whole,
} from './cone-kit.ts';

/**
 * Three-colour skies passed to k.sky as they are. Some painters share one, so changing a value
 * here recolours several pictures; warm, for example, serves teaspoon, ashtray and gravy. The
 * const assertion keeps them read-only tuples of exactly three.
 */
const night = ['#0c1030', '#24306c', '#4858a0'] as const;
const warm = ['#3c2018', '#8a5030', '#d89858'] as const;
const day = ['#68b0e8', '#a8d8f4', '#e8f8fc'] as const;
const dusk = ['#241848', '#784888', '#f0988a'] as const;

// Things that come back on several cards, each in another place and light.
const windowOf = (k: ConeKit, x: number, y: number, w: number, h: number, sky = '#1c2860') => {
  // The x, y, w and h describe the pane, not the frame. The frame is a larger rectangle painted
  // first, and the pane then covers its middle, leaving a border of 4 on each side. A pane at 12,
  // 10 sized 76 by 42 therefore takes up 8 to 92 across and 6 to 56 down.
  k.rect('#5a3824', x - 4, y - 4, w + 8, h + 8);
  k.rect(sky, x, y, w, h);
  // The glint runs from near the lower left corner to 60% of the width near the top, so it scales
  // with the pane.
  k.line('rgba(255,255,255,0.35)', [x + 3, y + h - 4, x + w * 0.6, y + 3], 3);
};
/**
 * Draws a track running away from the viewer, fixed around x 50, with only the rail colour left to
 * the caller.
 */
const rails = (k: ConeKit, colour = '#b8c0d0') => {
  // Depth comes from width alone, since the sleepers stay 7 apart. The left edge moves out by 6
  // while the width grows by 12, which keeps them centred on 50: the first covers 44 to 56 at y
  // 84, the last 2 to 98 at y 133.
  for (let i = 0; i < 8; i++) k.rect('#6a4830', 50 - 6 - i * 6, 84 + i * 7, 12 + i * 12, 3);
  // Side mirrors one rail about x 50, from 47 and 53 at the top to 14 and 86 at the bottom. Drawn
  // after the sleepers so that the rails lie on top of them.
  for (const side of [-1, 1]) k.line(colour, [50 + side * 3, 80, 50 + side * 36, 140], 2.6);
};
/**
 * Here x is the middle of the glass and y is its base, so the glass can be stood on a surface by
 * passing that surface's height. The tea reaches up to y - 34, which is where a caller's steam or
 * spoon has to meet it.
 */
const glass = (k: ConeKit, x: number, y: number, tea = '#c87838') => {
  k.rect(tea, x - 12, y - 34, 24, 34);
  k.rect('rgba(255,255,255,0.35)', x - 9, y - 38, 4, 36);
  // The metal holder covers the lower 20 units of the tea, so it must follow the tea and the
  // highlight; the handle and the small rings then go on top of it.
  k.poly('#b8c0d0', [x - 15, y - 20, x + 15, y - 20, x + 14, y, x - 14, y]);
  k.ring('#b8c0d0', x + 18, y - 10, 5, 7, 2.4);
  for (let i = 0; i < 4; i++) k.ring('#8890a8', x - 9 + i * 6, y - 10, 2.4, 3.4, 0.8);
};
/**
 * Draws a dial of radius r, with ticks, hands and stroke widths as fractions of r. The rim lies
 * outside the face, so the whole clock reaches r + 3 from its centre.
 */
const clock = (k: ConeKit, x: number, y: number, r: number, hour: number, minute: number, rim = '#e0b850') => {
  k.ell(dark(rim, 0.3), x, y, r + 3, r + 3);
  k.ell('#fffaf0', x, y, r, r);
  // Angles start at twelve and run clockwise, which is why x uses sine and y subtracts cosine.
  // With r 30, tick 3 lands 24.6 to the right of the centre and level with it.
  for (let i = 0; i < 12; i++)
    k.ell(
      '#483848',
      x + Math.sin((i * Math.PI) / 6) * r * 0.82,
      y - Math.cos((i * Math.PI) / 6) * r * 0.82,
      r * 0.04,
      r * 0.04,
    );
  // An hour is 30 degrees, and the hour hand does not follow the minute argument. A caller who
  // wants it between two numbers passes a fraction: 5.95 puts it at 178.5 degrees, just short of
  // six.
  k.line(
    '#2c2030',
    [x, y, x + Math.sin((hour * Math.PI) / 6) * r * 0.5, y - Math.cos((hour * Math.PI) / 6) * r * 0.5],
    r * 0.1,
  );
  // A minute is 6 degrees, so 58 gives 348. This hand is longer and thinner than the hour hand,
  // which is how the two are told apart.
  k.line(
    '#2c2030',
    [x, y, x + Math.sin((minute * Math.PI) / 30) * r * 0.75, y - Math.cos((minute * Math.PI) / 30) * r * 0.75],
    r * 0.06,
  );
};
/**
 * A side view that fills the full width from 0 to 100 and is 32 tall, with y as its roof line. A
 * caller who wants the carriage to end sooner must paint over the rest, as bridge does.
 */
const coach = (k: ConeKit, y: number, colour: string, lit = '#ffe49c') => {
  k.rect(colour, 0, y, 100, 32);
  k.rect(light(colour, 0.4), 0, y, 100, 2);
  k.rect('#e0b850', 0, y + 24, 100, 2);
  // Windows start 20 apart and are 12 wide, so the fifth covers 85 to 97 and still fits inside the
  // width.
  for (let i = 0; i < 5; i++) k.rect(lit, 5 + i * 20, y + 7, 12, 12);
};
/**
 * The point x, y is the middle of the canopy's lower edge. The canopy reaches r to each side and
 * 0.8 r upward, and the hooked handle goes down to y + 1.45 r, so leave room below.
 */
const umbrella = (k: ConeKit, x: number, y: number, r: number, colour: string) => {
  // Painted before the canopy, which hides the handle's top end at y - 0.4 r.
  k.line('#8a6040', [x, y - r * 0.4, x, y + r * 1.3, x + r * 0.2, y + r * 1.45, x + r * 0.36, y + r * 1.3], 1.8);
  const top: number[] = [];
  // Seventeen points trace the upper half of an ellipse from left to right. The angle goes from pi
  // to two pi, where sine is negative, so the curve rises: step 0 is x - r, step 8 is the crown at
  // y - 0.8 r, and step 16 is x + r.
  for (let i = 0; i <= 16; i++)
    top.push(x + Math.cos(Math.PI + (i / 16) * Math.PI) * r, y + Math.sin(Math.PI + (i / 16) * Math.PI) * r * 0.8);
  k.poly(colour, top);
  k.poly(light(colour, 0.25), [x - r * 0.4, y, x, y - r * 0.8, x + r * 0.1, y]);
};
/**
 * An envelope centred on x, y, where w is half its width. The height is 1.3 w, so w 36 gives one
 * 72 wide and 46.8 tall.
 */
const letter = (k: ConeKit, x: number, y: number, w: number, seal = '#d83a3a') => {
  k.shape(
    '#fff6e0',
    '#d8c8a0',
    [x - w, y - w * 0.65, x + w, y - w * 0.65, x + w, y + w * 0.65, x - w, y + w * 0.65],
    0.9,
  );
  // The two flap folds meet at y + 0.1 w, the same point the seal is centred on, so the seal
  // covers the tip. Move one and the other has to follow.
  k.line('#c8b890', [x - w, y - w * 0.65, x, y + w * 0.1, x + w, y - w * 0.65], 1);
  k.ell(seal, x, y + w * 0.1, w * 0.2, w * 0.2);
};
const star = (k: ConeKit, x: number, y: number, size = 6, colour = '#ffffff') => k.twinkle(x, y, size, colour);

/** The 67 cones whose pictures are kept as files; a script paints those from here. */
export const STORED_CONES: Readonly<Record<string, ConePainter>> = {
  nodate(k) {
    k.sky(dusk);
    k.stars(20, 101, 4, 70, '#ffe8d0');
    k.front();
    k.bust(look('trail'), 50, 96, 66);
    k.shape('#fff4d8', '#c89850', [14, 18, 64, 12, 67, 36, 17, 42], 1.2);
    k.line('#a88858', [22, 26, 50, 23], 1.4);
    k.ring('#d83a4a', 56, 28, 5, 5, 1.3);
  },
  untilsix(k) {
    k.sky(['#2c0c30', '#782c60', '#e0688c']);
    // The hands are set just before six, with the hour given as 5.95 because the clock does not
    // work that fraction out from the minutes.
    clock(k, 64, 34, 22, 5.95, 58);
    k.front();
    k.bust(look('sabrel'), 42, 96, 66);
    umbrella(k, 84, 104, 16, '#f05a98');
  },
  lastglass(k) {
    k.sky(['#101838', '#28386c', '#8a6848']);
    windowOf(k, 12, 10, 76, 42);
    k.front();
    k.bust(look('ilyena'), 46, 92, 62);
    glass(k, 80, 134);
    // The tea's surface is at 134 - 34 = 100, so the steam is placed just above it at 95. Moving
    // the glass means moving this too.
    vapour(k, 79, 95, 18);
  },
  checkmate(k) {
    k.sky(['#241c48', '#5c5090', '#b0a8d8']);
    // Squares are 17 wide and start at -1, so six of them reach 101 and leave no gap at either
    // side. The parity of x + y alternates the two colours along both rows and columns.
    for (let y = 0; y < 4; y++)
      for (let x = 0; x < 6; x++) k.rect((x + y) % 2 ? '#e8e4f4' : '#483c74', x * 17 - 1, 100 + y * 11, 17, 11);
    k.front();
    k.bust(look('silvette'), 44, 82, 62);
    k.poly('#fffaff', [74, 124, 94, 124, 90, 112, 92, 96, 96, 86, 88, 90, 84, 80, 80, 90, 72, 86, 76, 96, 78, 112]);
  },
  thirdcard(k) {
    k.sky(['#083028', '#1c6450', '#70a880']);
    k.front();
    k.bust(look('quillane'), 50, 88, 64);
    // The cards stand at x 20, 50 and 80. Adding i to one top corner tilts them slightly
    // differently, and the middle card alone gets the dark gem.
    for (const [i, mark] of ['#d83a4a', '#28203a', '#d83a4a'].entries()) {
      const x = 20 + i * 30;
      k.shape('#fffaf4', '#c8b890', [x - 10, 108, x + 10, 106 + i, x + 11, 136, x - 9, 137], 0.9);
      gem(k, x, 122, 5.6, mark, mark);
    }
  },
  notela(k) {
    k.sky(['#0c0c20', '#28284c', '#60689c']);
    for (let i = 0; i < 5; i++) k.line('#a8b0e0', [0, 30 + i * 8, 100, 22 + i * 8], 0.8);
    k.front();
    k.bust(look('nerinna'), 44, 98, 64);
    k.ell('#fff0a8', 76, 50, 8, 6, -0.4);
    k.line('#fff0a8', [83, 48, 83, 16, 94, 24], 2.6);
  },
  blinktwice(k) {
    k.sky(['#08061c', '#201c4c', '#483c80']);
    k.stars(46, 107, 3, 100, '#d8d0ff');
    star(k, 72, 26, 15, '#fff4c0');
    star(k, 30, 18, 8);
    k.front();
    k.bust(look('ysmene'), 44, 100, 66);
  },
  wednesday(k) {
    k.sky(['#38508c', '#7898c8', '#c8d8f0']);
    windowOf(k, 50, 10, 40, 44, '#a8d0f0');
    k.rect('#fffaf0', 10, 14, 28, 32);
    k.rect('#d83a4a', 10, 14, 28, 8);
    k.rect('#484058', 19, 27, 10, 12);
    k.front();
    k.bust(look('ludvig'), 50, 98, 66);
  },
  receipt(k) {
    k.sky(['#3c2c44', '#74587c', '#b098a8']);
    // The index runs from 0 to 3 over a list of four colours, so the non-null assertion holds.
    // Raising the count needs another colour as well.
    for (let i = 0; i < 4; i++) umbrella(k, 14 + i * 24, 26, 10, ['#e05868', '#4890c0', '#e0b040', '#58a868'][i]!);
    k.front();
    k.bust(look('zelna'), 44, 92, 64);
    k.shape('#fffae8', '#c8b080', [66, 98, 94, 94, 97, 128, 69, 132], 1);
    // Each printed line ends 3 units earlier than the one above, at 89, 86, 83 and 80, and rises
    // by 2 to follow the slant of the paper.
    for (let i = 0; i < 4; i++) k.line('#8a7a80', [72, 105 + i * 6, 89 - i * 3, 103 + i * 6], 1.1);
  },
  vacation(k) {
    k.sky(day);
    k.ell('#fff4a8', 78, 24, 12, 12);
    k.rect('#48a0c8', 0, 74, 100, 18);
    k.rect('#f4dca0', 0, 92, 100, 48);
    umbrella(k, 22, 52, 24, '#e85868');
    k.front();
    k.bust(look('emmerly'), 56, 104, 60);
  },
  adamantite(k) {
    k.sky(['#181c2c', '#3c4860', '#78889c']);
    // Stones are 22 by 18 on a grid of 24 by 20, leaving joints of 2 where the sky shows through.
    // Odd rows shift by half a stone, and x starts at -1 so that those rows are still filled at
    // the left edge.
    for (let y = 0; y < 7; y++)
      for (let x = -1; x < 5; x++)
        k.rect((x + y) % 3 ? '#505c74' : '#5c6a84', x * 24 + (y % 2) * 12, 6 + y * 20, 22, 18);
    k.front();
    k.shape('#90b8e0', '#ffffff', [50, 38, 74, 60, 66, 98, 34, 98, 26, 60], 1.4);
    k.poly('#d0e8ff', [50, 38, 50, 66, 26, 60]);
    star(k, 62, 50, 8);
  },
  nightlamp(k) {
    k.sky(['#04081c', '#101c48', '#1c3068']);
    k.glow(50, 58, 52, 'rgba(90,150,255,0.55)');
    k.front();
    k.poly('#4878e0', [32, 72, 38, 40, 62, 40, 68, 72]);
    k.poly('#a8c8ff', [38, 70, 43, 44, 49, 44, 47, 70]);
    k.rect('#d8b050', 47, 72, 6, 30);
    k.ell('#d8b050', 50, 104, 17, 5);
    // The table top comes last so that it cuts off the bottom of the lamp's foot, which reaches
    // 109.
    k.rect('#2c1c20', 0, 108, 100, 32);
  },
  teaspoon(k) {
    k.sky(warm);
    k.front();
    glass(k, 46, 118, '#d88838');
    k.line('#f0f4ff', [52, 106, 66, 44], 2.6);
    k.ell('#f0f4ff', 67.4, 38, 4.4, 7, 0.2);
    for (const r of [8, 13]) k.line('#fff0b0', [72 + r * 0.6, 62 - r, 76 + r, 68, 72 + r * 0.6, 74 + r], 1.1);
    star(k, 30, 40, 6);
  },
  windowseat(k) {
    k.sky(['#4c3024', '#785038', '#a87850']);
    windowOf(k, 14, 14, 72, 64, '#284878');
    // The hills are painted over the finished window, so their outer corners repeat the pane's
    // edges: 14 and 86 across and 78 at the bottom. Resize the window and these must change too,
    // or the hills spill onto the frame.
    k.poly('#3c6848', [14, 62, 34, 48, 58, 60, 86, 44, 86, 78, 14, 78]);
    k.ell('#f8e8b0', 66, 30, 7, 7);
    k.front();
    k.poly('#a83444', [22, 140, 26, 96, 50, 90, 74, 96, 78, 140]);
    k.poly('#c85060', [30, 140, 33, 104, 50, 100, 67, 104, 70, 140]);
  },
  stopcock(k) {
    k.sky(['#40181c', '#883038', '#c86850']);
    k.front();
    k.rect('#f0f0f4', 18, 28, 64, 30);
    k.rect('#d82c38', 22, 32, 56, 5);
    for (const y of [43, 49]) k.line('#685868', [26, y, 74 - (y - 43) * 3, y], 2);
    k.rect('#c8ccd8', 46, 58, 8, 26);
    k.poly('#e83040', [30, 84, 70, 84, 66, 100, 34, 100]);
    k.line('#f0c850', [50, 100, 42, 114, 56, 120], 1.4);
    k.ell('#f0c850', 58, 122, 4.6, 4.6);
  },
  lostglove(k) {
    k.sky(['#384868', '#7088a8', '#c0d0e0']);
    scatter(22, 112, whole, (x, y) => k.ell('#ffffff', x, y, 1.2, 1.2));
    ground(k, '#f0f6ff', 100);
    k.front();
    // The fingers fan out because each base is pulled 40% of the way toward x 48: a tip at 34
    // starts from 39.6. The bases sit closer together than the stroke width of 8, so they merge,
    // and the palm painted next hides their ends at y 84.
    for (const [x, y] of [
      [34, 56],
      [43, 46],
      [53, 46],
      [62, 54],
    ] as const)
      k.line('#c83a5a', [48 + (x - 48) * 0.6, 84, x, y], 8);
    k.line('#c83a5a', [62, 92, 76, 78], 8);
    k.poly('#c83a5a', [34, 80, 64, 80, 64, 108, 34, 108]);
    k.rect('#fff4ec', 32, 104, 34, 9);
  },
  platformclock(k) {
    k.sky(night);
    k.stars(20, 113, 4, 60, '#e0e8ff');
    k.rect('#283048', 46, 66, 8, 74);
    k.front();
    clock(k, 50, 50, 30, 9, 20, '#8898b8');
    k.rect('#404c68', 30, 10, 40, 8);
    // The roof at 108 puts the carriage over the foot of the clock post, filling the picture down
    // to 140.
    coach(k, 108, '#20306c');
  },
  semaphore(k) {
    k.sky(dusk);
    rails(k);
    k.front();
    k.rect('#282c3c', 46, 20, 8, 90);
    k.rect('#181c28', 36, 14, 28, 62);
    for (const [i, colour] of ['#f04838', '#f8d850', '#48d878', '#d0d8ff'].entries()) {
      // The glow goes under its own lamp, so the lamp keeps its full colour. Lamps are 15 apart
      // from y 22 to 67 and stay inside the housing, which spans 14 to 76.
      k.glow(50, 22 + i * 15, 11, 'rgba(255,255,220,0.34)');
      k.ell(colour, 50, 22 + i * 15, 5.4, 5.4);
    }
  },
  sleeper(k) {
    k.sky(['#403428', '#7c6848', '#b8a070']);
    rails(k);
    k.front();
    k.shape('#8a6038', '#5a3c20', [10, 92, 90, 92, 94, 110, 6, 110], 1.5);
    for (const x of [22, 74]) k.ell('#c0c8d4', x, 101, 3.4, 3.4);
    k.line('#f8f0d0', [44, 97, 40, 103, 45, 106], 1.6);
    k.line('#f8f0d0', [53, 97, 50, 101, 55, 104, 52, 107], 1.6);
    star(k, 82, 88, 5);
  },
  lampghost(k) {
    k.sky(['#040810', '#101c2c', '#283c48']);
    rails(k, '#687888');
    k.glow(50, 62, 44, 'rgba(255,220,120,0.55)');
    k.front();
    k.ring('#c8a860', 50, 40, 8, 8, 1.8);
    k.rect('#48403c', 38, 48, 24, 5);
    k.rect('#ffe890', 41, 53, 18, 26);
    k.rect('#48403c', 38, 79, 24, 5);
    for (const x of [46, 54]) k.ell('#584020', x, 64, 1.7, 2.4);
  },
  sugarcube(k) {
    k.sky(['#385888', '#88a8c8', '#d8e4ec']);
    k.front();
    // Each pair is the centre of a cube's top face, which reaches 14 sideways and 8 up and down.
    // The side faces share that face's lower edges and drop by 18, and three shades give the cube
    // its form.
    for (const [x, y] of [
      [28, 82],
      [54, 70],
    ] as const) {
      k.poly('#ffffff', [x - 14, y, x, y - 8, x + 14, y, x, y + 8]);
      k.poly('#e0e4ec', [x - 14, y, x, y + 8, x, y + 26, x - 14, y + 18]);
      k.poly('#c8d0dc', [x + 14, y, x, y + 8, x, y + 26, x + 14, y + 18]);
    }
    k.shape('#f4f8ff', '#7898c0', [20, 112, 82, 106, 85, 128, 23, 134], 1);
    k.rect('#3868b0', 34, 115, 36, 8);
    star(k, 70, 44, 7);
  },
  ashtray(k) {
    k.sky(warm);
    k.front();
    k.ell('#784c28', 50, 104, 38, 15);
    k.ell('#b87c3c', 50, 100, 36, 14);
    k.ell('#5c381c', 50, 98, 26, 8.4);
    k.ring('#d83a3a', 50, 52, 24, 24, 4);
    k.line('#f0f0f0', [34, 55, 62, 55], 5);
    k.line('#f08040', [62, 55, 67, 55], 5);
    // The bar is drawn after the cigarette so that it crosses it out. Its ends lie about 22.6 from
    // the centre at 50, 52, which tucks them under the ring's stroke.
    k.line('#d83a3a', [34, 36, 66, 68], 4);
  },
  timetable(k) {
    k.sky(['#181828', '#383c5c', '#687090']);
    k.front();
    k.rect('#101420', 10, 16, 80, 98);
    k.rect('#606c88', 10, 12, 80, 5);
    for (let i = 0; i < 8; i++) {
      k.rect('#f0c840', 16, 24 + i * 11, 18, 6);
      // Multiplying by 7 and taking the remainder by 16 gives uneven but repeatable lengths: 26,
      // 33, 40, 31 and so on. They cannot exceed 41, so the text stays within the board, whose
      // right edge is 90. Row 3 is picked out in red.
      k.rect(i === 3 ? '#f05848' : '#e8e4d0', 39, 24 + i * 11, 26 + ((i * 7) % 16), 6);
    }
    for (const x of [22, 74]) k.rect('#606c88', x, 114, 4, 26);
  },
  tunnel(k) {
    k.sky(['#28303c', '#485460', '#707c80']);
    k.ell('#504840', 50, 76, 46, 52);
    // The dark mouth sits 4 lower than the stone around it, which makes the arch 14 thick at the
    // top, 10 at the sides and 6 at the bottom.
    k.ell('#060608', 50, 80, 36, 42);
    rails(k);
    k.front();
    k.glow(50, 66, 16, 'rgba(255,240,180,0.58)');
    for (const x of [46, 54]) k.ell('#fff8d0', x, 66, 2.2, 2.2);
  },
  bridge(k) {
    k.sky(['#284878', '#7098c0', '#d8d0c0']);
    k.rect('#386888', 0, 108, 100, 32);
    k.front();
    k.rect('#6a4c44', 0, 66, 64, 7);
    for (const x of [16, 46]) {
      k.rect('#6a4c44', x - 3, 70, 6, 60);
    }
    // Arches start 30 apart and span 30, so neighbours meet at the piers at 16 and 46. The first
    // begins at -14 so that the bridge seems to continue past the left edge.
    for (const x of [-14, 16, 46]) k.line('#6a4c44', [x, 100, x + 6, 82, x + 15, 75, x + 24, 82, x + 30, 100], 3.4);
    k.line('#c8d0d8', [0, 65, 98, 65], 1.2);
    // With the roof at 34 and a height of 32, the wheels' side ends at 66, exactly the top of the
    // bridge deck.
    coach(k, 34, '#8a3040');
    // The carriage helper always fills the width, so this patch in the middle sky colour paints
    // over it from x 74 and makes it end there. It has to follow the coach call, and its colour
    // has to match the sky.
    k.rect('#7098c0', 74, 30, 26, 35);
    star(k, 80, 60, 6);
  },
  compartment(k) {
    k.sky(['#281810', '#684028', '#a87048']);
    windowOf(k, 28, 10, 44, 40);
    k.front();
    for (const [x, id] of [
      [18, 'pellin'],
      [50, 'grevald'],
      [80, 'ilyena'],
    ] as const)
      k.bust(look(id), x, 88, 44);
    k.ell('rgba(160,180,255,0.5)', 50, 128, 14, 8);
    k.rect('#c89058', 30, 122, 40, 5);
  },
  kitten(k) {
    k.sky(['#283458', '#687898', '#c8b8a0']);
    k.front();
    k.ell('#e8944c', 50, 106, 26, 26);
    k.ell('#e8944c', 50, 68, 22, 19);
    // The value s mirrors an ear, an eye and its slit pupil about x 50. The cap further down is
    // drawn later, so it overlaps the ears and sits on the brow.
    for (const s of [-1, 1]) {
      k.poly('#e8944c', [50 + s * 8, 54, 50 + s * 20, 34, 50 + s * 22, 62]);
      k.ell('#70c070', 50 + s * 9, 67, 4, 5);
      k.ell('#1c1820', 50 + s * 9, 67, 1.3, 4.2);
    }
    k.ell('#fff0dc', 50, 77, 7, 5);
    k.ell('#e06878', 50, 74, 2, 1.4);
    k.rect('#28386c', 32, 40, 36, 9);
    k.rect('#e8c050', 32, 47, 36, 2);
    k.line('#e8944c', [74, 116, 90, 104, 86, 82], 5);
  },
  cherries(k) {
    k.sky(['#48203c', '#a04860', '#f0a898']);
    k.front();
    k.poly('#f0e0b8', [22, 72, 78, 72, 60, 134, 40, 134]);
    k.line('#d0b880', [34, 74, 46, 132], 1.2);
    // Stem, fruit and highlight are painted together for one cherry at a time, so later cherries
    // overlap earlier stems and the heap gains depth. Odd and even indexes alternate the two reds.
    scatter(13, 131, [26, 44, 48, 30], (x, y, i) => {
      k.line('#58803c', [x, y, x + 4, y - 13], 1);
      k.ell(i % 2 ? '#c01c3c' : '#e03858', x, y, 6.4, 6.4);
      k.ell('#ffb0b8', x - 2, y - 2, 1.4, 1.6);
    });
  },
  umbrella(k) {
    k.sky(['#383858', '#7068a0', '#e0a0c0']);
    // The multipliers 37 and 53 spread the streaks without any randomness, so repainting gives the
    // same rain. Streak 3 starts at 111 % 100 = 11 and 159 % 120 = 39, then falls to 8, 49.
    for (let i = 0; i < 26; i++)
      k.line(
        'rgba(200,220,255,0.6)',
        [(i * 37) % 100, (i * 53) % 120, ((i * 37) % 100) - 3, ((i * 53) % 120) + 10],
        0.9,
      );
    k.front();
    // This calls the shared helper, not the method it stands in: a shorthand method does not bind
    // its own name inside its body, so there is no recursion.
    umbrella(k, 50, 74, 40, '#f05a98');
    star(k, 74, 40, 8);
  },
  samovarlid(k) {
    k.sky(['#48200c', '#a85c20', '#f0b858']);
    k.glow(50, 84, 44, 'rgba(255,220,120,0.5)');
    k.front();
    k.ell('#a87018', 50, 100, 38, 10);
    k.poly('#e8b030', [14, 98, 26, 80, 42, 72, 58, 72, 74, 80, 86, 98]);
    k.poly('#fff0a0', [24, 92, 32, 82, 42, 76, 38, 90]);
    k.ell('#c84c28', 50, 66, 7, 7);
    for (const x of [34, 50, 66]) vapour(k, x, 58, 32);
  },
  oldshoe(k) {
    k.sky(['#506848', '#90a068', '#e0d8a0']);
    ground(k, '#586c38', 106);
    rails(k);
    k.front();
    k.poly('#6a4028', [24, 74, 46, 72, 50, 94, 80, 104, 84, 118, 22, 118]);
    k.rect('#3c2418', 20, 117, 66, 6);
    for (let i = 0; i < 4; i++) k.line('#f0e0b0', [40, 80 + i * 6, 52, 78 + i * 7], 1.3);
    rose(k, 30, 68, 7, '#f0d050', '#fff8c0');
  },
  fourthbell(k) {
    k.sky(['#281440', '#704080', '#f0a070']);
    k.front();
    // Each bell hangs 12 lower than the one before, with its cord ending at the bell's top: 40,
    // 52, 64 and 76. The last is half transparent with a white clapper, and the star at 84, 88
    // lies on it.
    for (const [i, x] of [18, 42, 66, 84].entries()) {
      const isLast = i === 3;
      k.line('#c0a060', [x, 0, x, 40 + i * 12], 1);
      k.poly(isLast ? 'rgba(255,240,180,0.65)' : '#d8a030', [
        x - 10,
        62 + i * 12,
        x - 6,
        44 + i * 12,
        x,
        40 + i * 12,
        x + 6,
        44 + i * 12,
        x + 10,
        62 + i * 12,
      ]);
      k.ell(isLast ? '#ffffff' : '#8a5c18', x, 64 + i * 12, 2.4, 2.4);
    }
    star(k, 84, 88, 10, '#fff8d0');
  },
  doublebass(k) {
    k.sky(['#201410', '#543424', '#986444']);
    windowOf(k, 8, 14, 26, 34);
    k.front();
    k.ell('#a85c24', 54, 106, 27, 26);
    k.ell('#a85c24', 54, 76, 19, 18);
    k.ell('#c87c38', 47, 100, 12, 14);
    k.rect('#3c2010', 51, 14, 6, 90);
    // The strings spread from 1.3 apart at the top to 2 apart at the bottom, ending at 51 to 57,
    // the same width as the neck.
    for (let i = 0; i < 4; i++) k.line('#f0e8d0', [52 + i * 1.3, 16, 51 + i * 2, 118], 0.4);
    k.ell('#3c2010', 54, 12, 6, 5);
  },
  sealedletter(k) {
    k.sky(['#282c50', '#606c9c', '#c0b8b0']);
    k.front();
    letter(k, 50, 76, 36);
    for (const [x, y] of [
      [20, 30],
      [78, 124],
    ] as const)
      letter(k, x, y, 9, '#4878b8');
    k.rect('#78b088', 66, 56, 14, 16);
    // The postmark comes after the stamp because it has to run across the stamp's left edge at 66.
    k.ring('#584868', 62, 62, 9, 9, 1);
  },
  snowglobe(k) {
    k.sky(['#182c54', '#406498', '#a0c0dc']);
    k.front();
    k.rect('#8a4c2c', 26, 110, 48, 16);
    k.rect('#e0b050', 22, 122, 56, 6);
    // The globe reaches down to 114 while its stand begins at 110, so painting it after the stand
    // makes it look set into the wood. The house later rests on the snow's top edge at 92.
    k.ell('#c8e4f8', 50, 76, 38, 38);
    k.rect('#e8f4ff', 18, 92, 64, 10);
    k.rect('#c04848', 38, 74, 24, 18);
    k.poly('#604038', [34, 75, 50, 62, 66, 75]);
    k.rect('#ffe890', 46, 80, 8, 12);
    scatter(20, 137, [22, 46, 56, 46], (x, y) => k.ell('#ffffff', x, y, 1.2, 1.2));
    k.line('rgba(255,255,255,0.8)', [24, 66, 28, 56, 36, 48], 2.4);
  },
  chessclock(k) {
    k.sky(['#382820', '#78583c', '#c0a070']);
    k.front();
    k.rect('#6a3c20', 6, 52, 88, 58);
    k.rect('#8a5430', 6, 52, 88, 6);
    clock(k, 29, 82, 17, 3, 10);
    clock(k, 71, 82, 17, 11, 58);
    // Both buttons end at the case top, y 52. The left one stands 10 high and the right one 5, so
    // the right one reads as pressed.
    k.rect('#d8dce8', 22, 42, 14, 10);
    k.rect('#d8dce8', 64, 47, 14, 5);
  },
  hotrail(k) {
    k.sky(['#28080c', '#84241c', '#f08038']);
    rails(k, '#ff9040');
    k.front();
    for (const x of [30, 70]) k.glow(x, 112, 24, 'rgba(255,150,50,0.55)');
    for (const x of [20, 50, 80]) vapour(k, x, 92, 42, 'rgba(255,220,180,0.7)');
    k.ell('#fff0c0', 50, 66, 5, 5);
    star(k, 50, 66, 12, '#fff8d0');
  },
  tinwhistle(k) {
    k.sky(day);
    k.front();
    k.poly('#e8b840', [12, 64, 66, 64, 66, 82, 12, 82]);
    k.ell('#e8b840', 68, 84, 20, 20);
    k.ell('#5c3c10', 66, 82, 9, 9);
    k.ell('#f07848', 68, 84, 4.4, 4.4);
    k.rect('#fff4b0', 14, 66, 50, 3);
    // The three strokes start at different heights but meet at 92, 40. For r 8 the stroke is flat
    // at y 40, while r 24 comes down from 86.8, 24.
    for (const r of [8, 16, 24]) k.line('#ffffff', [70 + r * 0.7, 48 - r, 84 + r * 0.3, 44 - r * 0.5, 92, 40], 1.4);
  },
  moonmilk(k) {
    k.sky(['#0c1440', '#304890', '#88a8e0']);
    k.stars(24, 140, 4, 90, '#f0f8ff');
    k.ell('#fffce8', 50, 36, 24, 24);
    k.ell('rgba(210,210,190,0.7)', 43, 30, 4, 3);
    // The stream starts at 58, inside the moon's lower edge at 60, so no gap shows between them.
    // The translucent glass is painted later and tints the stream's lower end.
    k.line('#fffce8', [50, 58, 50, 100], 5);
    k.front();
    k.rect('rgba(230,245,255,0.55)', 32, 92, 36, 42);
    k.rect('#fffef4', 34, 104, 32, 28);
    star(k, 66, 96, 7);
  },
  paperboat(k) {
    k.sky(['#4c6888', '#90b0c8', '#e0e8e8']);
    k.rect('#5890b0', 0, 98, 100, 42);
    for (let i = 0; i < 5; i++)
      k.line('#a8d0e4', [i * 22 - 4, 106 + (i % 2) * 10, i * 22 + 12, 106 + (i % 2) * 10], 1.4);
    k.front();
    k.poly('#ffffff', [10, 78, 90, 78, 72, 104, 28, 104]);
    k.poly('#e8e8f0', [30, 78, 50, 42, 70, 78]);
    // Covers only the right half of the sail just drawn, which gives the fold its shaded side.
    k.poly('#d0d4e0', [50, 42, 70, 78, 50, 78]);
    for (const y of [86, 92]) k.line('#98a8c0', [32, y, 66, y], 1);
  },
  brokenwatch(k) {
    k.sky(['#302040', '#685080', '#b8a0b8']);
    k.front();
    clock(k, 50, 80, 32, 4, 0);
    k.rect('#c89838', 46, 36, 8, 10);
    k.ring('#c89838', 50, 32, 7, 6, 2);
    k.line('#504060', [34, 60, 48, 76, 42, 86, 62, 104], 1.4);
    // This crack branches off at 48, 76, a corner of the longer crack above it. Both follow the
    // clock call so that they cross the face and hands.
    k.line('#504060', [48, 76, 66, 70], 1.1);
    for (let i = 0; i < 7; i++) k.ring('#c89838', 52 + i * 6, 22 - i * 2, 3, 2, 0.9);
  },
  secondhand(k) {
    k.sky(['#342c28', '#6c5c50', '#a89884']);
    k.front();
    // One stroke draws the whole hanger: the hook first, then down to the left end, across, and
    // back to 50, 28 to close the triangle.
    k.line('#c8a060', [50, 16, 56, 22, 50, 28, 22, 42, 78, 42, 50, 28], 2.2);
    k.poly('#7a5c44', [24, 42, 50, 38, 76, 42, 82, 126, 18, 126]);
    for (const s of [-1, 1]) k.poly('#684c38', [50 + s * 24, 44, 50 + s * 42, 98, 50 + s * 32, 102, 50 + s * 20, 66]);
    k.poly('#e8d8b0', [42, 40, 58, 40, 50, 60]);
    for (const y of [70, 86, 102]) k.ell('#e0b850', 53, y, 2.6, 2.6);
  },
  rainpuddle(k) {
    k.sky(['#545c6c', '#7c8890', '#9ca4a4']);
    k.rect('#606468', 0, 50, 100, 90);
    k.front();
    k.ell('#58a8e0', 50, 92, 44, 30);
    k.ell('#98d0f4', 50, 96, 38, 24);
    // The cloud and the two birds lie inside the puddle's ellipse, so they read as reflections;
    // they have to be painted after the water.
    k.cloud('#ffffff', 38, 92, 10);
    k.poly('#384050', [64, 84, 70, 80, 76, 84, 70, 83]);
    k.poly('#384050', [58, 92, 63, 88, 68, 92, 63, 91]);
    for (const r of [6, 11]) k.ring('rgba(255,255,255,0.7)', 68, 108, r, r * 0.4, 0.8);
  },
  chalkline(k) {
    k.sky(['#4c5458', '#70787c', '#8c9494']);
    k.front();
    k.line('#f4f8ff', [4, 100, 30, 94, 60, 99, 96, 90], 3.4);
    // The squares have sides of 18 and also step by 18, so the lower right corner of one is the
    // upper left corner of the next. The first corner is listed again at the end to close the
    // outline.
    for (let i = 0; i < 3; i++)
      k.line(
        '#f0d0d8',
        [
          24 + i * 18,
          26 + i * 18,
          42 + i * 18,
          26 + i * 18,
          42 + i * 18,
          44 + i * 18,
          24 + i * 18,
          44 + i * 18,
          24 + i * 18,
          26 + i * 18,
        ],
        1.6,
      );
    k.line('#a8d8f0', [72, 118, 84, 110], 5);
    // The five points are listed in pentagram order, so the edges cross to form a star; sorting
    // them around the outline would lose it.
    k.poly('#fff0a0', [14, 30, 18, 20, 22, 30, 12, 24, 24, 24]);
  },
  pickles(k) {
    k.sky(['#28381c', '#60783c', '#b8b880']);
    k.front();
    k.rect('rgba(200,240,200,0.5)', 26, 48, 48, 76);
    k.rect('#c8ccd4', 28, 36, 44, 12);
    // The third number is the tilt, shared by a gherkin and its highlight so that they stay
    // aligned. At 1.3 the last one lies almost flat, which suits its place low in the jar.
    for (const [x, y, t] of [
      [38, 78, 0.1],
      [52, 74, -0.1],
      [62, 84, 0.1],
      [46, 102, 1.3],
    ] as const) {
      k.ell('#589838', x, y, 6, 17, t);
      k.ell('#88c858', x - 2, y - 4, 1.4, 6, t);
    }
    k.line('#f0f4e8', [30, 50, 30, 120], 2);
    k.line('#407028', [56, 54, 60, 70, 54, 82], 1);
  },
  ticketstub(k) {
    k.sky(['#583838', '#a87868', '#e8c8a0']);
    k.front();
    k.poly('#f0d8a0', [16, 44, 82, 38, 80, 46, 84, 54, 79, 62, 85, 72, 80, 82, 84, 92, 20, 98]);
    k.line('#a85848', [26, 56, 66, 52], 4);
    for (const y of [66, 74, 82]) k.line('#a08868', [26, y, 62 - (y - 66), y - 2], 1.6);
    // The punched hole is painted in the sky's first colour to look cut through, so change the two
    // together.
    k.ell('#583838', 72, 66, 3.4, 3.4);
  },
  goldentooth(k) {
    k.sky(['#080608', '#1c1414', '#3c2c20']);
    k.front();
    k.line('#d8b8a0', [14, 74, 32, 92, 50, 98, 68, 92, 86, 74], 3);
    k.poly('#fff8f0', [20, 78, 80, 78, 70, 92, 50, 97, 30, 92]);
    for (let i = 0; i < 5; i++) k.line('#c0a8a0', [30 + i * 10, 78, 31 + i * 9.6, 94], 0.8);
    // The gold tooth follows the lines between the teeth and fills the space between the third and
    // fourth of them, which lean inward toward the bottom. The glow is added after it, so its
    // light spreads over the neighbouring teeth too.
    k.poly('#f8c838', [50, 78, 60, 78, 59.6, 95, 50.6, 97]);
    k.glow(55, 86, 22, 'rgba(255,220,100,0.58)');
    star(k, 56, 82, 10, '#fffcd8');
  },
  oracle(k) {
    k.sky(['#20304c', '#486480', '#98b0b8']);
    k.front();
    k.rect('#c83c48', 20, 18, 60, 112);
    k.rect('#e86870', 20, 18, 60, 5);
    k.rect('#f4f8ff', 27, 28, 46, 18);
    for (let i = 0; i < 3; i++) k.rect(['#f0c040', '#f080a8', '#70c8e8'][i]!, 30 + i * 14, 33, 10, 8);
    k.rect('#2c2028', 36, 60, 28, 36);
    k.rect('rgba(240,170,80,0.9)', 43, 72, 14, 22);
    vapour(k, 50, 68, 8);
    k.ell('#e8c050', 72, 62, 3, 3);
    k.rect('#2c2028', 68, 74, 9, 2);
  },
  firstsnow(k) {
    k.sky(['#8098b0', '#b8c8d4', '#eef4f8']);
    ground(k, '#ffffff', 82);
    for (const s of [-1, 1]) k.line('#d0dce8', [50 + s * 3, 82, 50 + s * 36, 140], 4);
    k.front();
    for (const x of [12, 24, 82, 92]) {
      k.rect('#584840', x - 1, 56, 2, 30);
      k.poly('#487060', [x - 9, 76, x, 42, x + 9, 76]);
      // The snow cap shares the tree's tip at y 42. At y 56 the green is about 3.7 wide on each
      // side of the trunk line, so a cap of 4 covers it completely.
      k.poly('#ffffff', [x - 4, 56, x, 42, x + 4, 56]);
    }
    scatter(30, 151, whole, (x, y) => k.ell('#ffffff', x, y, 1.4, 1.4));
  },
  wrongstop(k) {
    k.sky(['#f0a878', '#f8c898', '#f8e8c0']);
    ground(k, '#88a858', 92);
    k.rect('#c87848', 58, 58, 28, 36);
    k.poly('#783c30', [53, 60, 72, 42, 91, 60]);
    k.rect('#fff0a0', 66, 66, 10, 10);
    k.front();
    k.rect('#704830', 20, 50, 4, 74);
    k.poly('#e8d8a8', [8, 40, 46, 40, 52, 48, 46, 56, 8, 56]);
    for (const y of [45, 50]) k.line('#704830', [13, y, 38, y], 1.5);
    for (const [x, c] of [
      [40, '#5878a8'],
      [50, '#c85070'],
    ] as const) {
      k.ell('#f0c8a8', x, 96, 4, 4.4);
      k.poly(c, [x - 5, 101, x + 5, 101, x + 6, 124, x - 6, 124]);
    }
  },
  conductor(k) {
    k.sky(['#180c20', '#482850', '#906080']);
    curtains(k, '#782848', '#481830');
    k.front();
    k.bust(look('thevessmark'), 46, 98, 62);
    k.line('#ffffff', [70, 92, 88, 40], 1.7);
    for (let i = 0; i < 4; i++) {
      k.ell('#fff0a0', 24 + i * 15, 30 - (i % 2) * 9, 3, 2.4, -0.4);
      k.line('#fff0a0', [26.6 + i * 15, 29 - (i % 2) * 9, 26.6 + i * 15, 16 - (i % 2) * 9], 1.1);
    }
  },
  borrowed(k) {
    k.sky(['#4c3854', '#947898', '#e0c0c0']);
    k.front();
    book(k, 50, 84, 74, 60, '#385878', '#fff8e8');
    k.line('#d83a4a', [62, 68, 68, 72, 76, 60], 1.8);
    k.poly('#e05868', [46, 52, 54, 53, 54, 76, 50, 71, 46, 75]);
    star(k, 78, 36, 8);
  },
  lighthouse(k) {
    k.sky(['#142040', '#3c4c78', '#b88868']);
    ground(k, '#a08848', 104);
    k.poly('rgba(255,240,170,0.4)', [52, 34, 100, 14, 100, 58]);
    k.poly('rgba(255,240,170,0.3)', [48, 34, 0, 22, 0, 52]);
    k.front();
    k.poly('#f8f4f0', [42, 44, 58, 44, 63, 118, 37, 118]);
    // The bands widen with y to follow the tower's taper. For y 56 the upper left corner is 41 -
    // 0.72 = 40.28 while the wall is near 41.2, so the band spans the whole wall and overhangs it
    // slightly.
    for (const y of [56, 78, 100])
      k.poly('#d83c40', [
        41 - (y - 44) * 0.06,
        y,
        59 + (y - 44) * 0.06,
        y,
        60 + (y - 44) * 0.07,
        y + 11,
        40 - (y - 44) * 0.07,
        y + 11,
      ]);
    k.rect('#fff0a0', 43, 30, 14, 12);
    k.poly('#783038', [39, 31, 50, 19, 61, 31]);
  },
  sunflowers(k) {
    k.sky(['#58a0d8', '#a0d0e8', '#f0e8b0']);
    k.rect('#789848', 0, 110, 100, 30);
    k.front();
    for (const [x, y, r] of [
      [24, 60, 15],
      [54, 46, 17],
      [80, 70, 14],
    ] as const) {
      k.line('#588038', [x, y, x + 2, 140], 3);
      // Twelve petals at 0.5236, about a twelfth of a turn, make a full circle. The same angle
      // also rotates each petal so that it points outward. Petals begin at 0.58 r from the centre,
      // and the disc of 0.68 r painted next hides those inner ends.
      for (let i = 0; i < 12; i++)
        k.ell('#f8c830', x + Math.cos(i * 0.5236) * r, y + Math.sin(i * 0.5236) * r, r * 0.42, r * 0.2, i * 0.5236);
      k.ell('#70441c', x, y, r * 0.68, r * 0.68);
      for (const e of [-1, 1]) k.ell('#fff8e0', x + e * r * 0.26, y - 1, 1.6, 1.9);
    }
  },
  nightbus(k) {
    k.sky(['#080c1c', '#1c2848', '#405070']);
    k.stars(18, 156, 4, 50, '#d0d8f0');
    k.rect('#20242c', 0, 112, 100, 28);
    k.front();
    k.rect('#d8a030', 16, 58, 72, 50);
    k.rect('#f0c050', 16, 58, 72, 4);
    for (let i = 0; i < 4; i++) k.rect('#ffeeb0', 21 + i * 16, 66, 12, 16);
    for (const x of [32, 72]) {
      k.ell('#181820', x, 109, 8, 8);
      k.ell('#98a0b0', x, 109, 3.4, 3.4);
    }
    k.ell('#f04838', 86, 94, 2.4, 3);
    k.ell('#f0c8a8', 6, 96, 3, 3.4);
    k.line('#5870a0', [6, 100, 5, 112, 0, 120], 3);
  },
  keyhole(k) {
    k.sky(['#2c1810', '#5c3824', '#8a5c3c']);
    for (const x of [16, 84]) k.line('#3c2014', [x, 0, x, 140], 2);
    k.front();
    k.shape('#d0a040', '#fff0a0', [30, 36, 70, 36, 74, 112, 26, 112], 2);
    k.ell('#08060c', 50, 66, 11, 11);
    k.poly('#08060c', [44, 72, 56, 72, 61, 100, 39, 100]);
    k.ell('#ffffff', 50, 66, 7, 4.6);
    k.ell('#48a878', 51, 66, 3.6, 4);
    k.ell('#101010', 51, 66, 1.6, 2);
  },
  featherbed(k) {
    k.sky(['#283058', '#6070a0', '#c8c0d8']);
    k.front();
    k.rect('#78503c', 4, 116, 92, 12);
    // Listed from the bottom up because each mattress has to cover the humps of the one below. The
    // one at 84 ends at y 100, while the humps of the one at 100 rise to 94. The lowest rests on
    // the bed frame at 116.
    for (const [y, colour] of [
      [100, '#e8e8f4'],
      [84, '#f4dce4'],
      [68, '#dce8f8'],
    ] as const)
      k.poly(colour, [6, y + 2, 26, y - 6, 50, y, 76, y - 6, 95, y + 2, 94, y + 16, 6, y + 16]);
    k.ell('#ffffff', 28, 58, 18, 9);
    for (const [x, y, t] of [
      [68, 34, 0.5],
      [40, 22, -0.4],
      [84, 48, 1],
    ] as const)
      k.ell('#ffffff', x, y, 2.4, 7, t);
  },
  ironsmoke(k) {
    k.sky(['#383c48', '#70747c', '#b8b0a4']);
    for (const [x, y, r] of [
      [30, 44, 16],
      [52, 28, 19],
      [78, 16, 17],
    ] as const)
      k.cloud('#d8dce0', x, y, r);
    k.front();
    k.rect('#242830', 24, 84, 60, 28);
    k.ell('#343a46', 84, 98, 12, 14);
    k.rect('#242830', 64, 60, 12, 26);
    k.rect('#4c5464', 60, 56, 20, 6);
    k.rect('#343a46', 8, 66, 24, 46);
    k.rect('#ffe090', 13, 74, 13, 12);
    for (const x of [22, 46, 70]) k.ring('#c03c38', x, 117, 9, 9, 3);
  },
  lostvoice(k) {
    k.sky(['#101838', '#3c4c88', '#98a0d0']);
    k.front();
    k.rect('#687088', 47, 74, 6, 66);
    k.poly('#c0c8dc', [42, 52, 42, 72, 84, 92, 84, 32]);
    k.ell('#8890a8', 84, 62, 7, 30);
    k.rect('#687088', 32, 54, 12, 16);
    // The sound waves are bent lines symmetrical about y 62, the axis of the horn. Each opens 12
    // units taller than the last, and the fourth reaches x -1, at the picture's left edge.
    for (let i = 0; i < 4; i++)
      k.line('rgba(255,240,190,0.8)', [22 - i * 5, 48 - i * 6, 17 - i * 6, 62, 22 - i * 5, 76 + i * 6], 1.5);
    for (const x of [60, 72]) k.line('#485068', [x - 3, 58, x, 61, x + 3, 58], 1.4);
  },
  wedding(k) {
    k.sky(['#f0b8c8', '#f8d8dc', '#fff4e8']);
    coach(k, 78, '#fffaf4', '#f8c0d0');
    k.front();
    for (let i = 0; i < 5; i++) {
      // Each swag runs from 12 left of its rose to 13 right of it, so one ending at 13 meets the
      // next starting at 25 - 12 = 13 and the garland is unbroken.
      k.line('#f080a0', [i * 25 - 12, 78, i * 25, 90, i * 25 + 13, 78], 2);
      rose(k, i * 25, 78, 6, '#f06888', '#ffd0d8');
    }
    // The centres are 42 and 58 with a radius of 13, so the two rings overlap.
    for (const s of [-1, 1]) k.ring('#e8b838', 50 + s * 8, 42, 13, 13, 3.4);
    star(k, 68, 28, 8);
    k.rect('#8a7868', 0, 118, 100, 4);
  },
  emptyframe(k) {
    k.sky(['#48283c', '#885c70', '#c8a0a0']);
    k.front();
    k.shape('#d8a838', '#fff0a0', [16, 16, 84, 16, 84, 112, 16, 112], 2);
    k.rect('#a87820', 24, 24, 52, 80);
    k.rect('#684454', 28, 28, 44, 72);
    k.ell('rgba(255,240,240,0.16)', 50, 58, 12, 14);
    k.poly('rgba(255,240,240,0.16)', [30, 100, 34, 80, 50, 74, 66, 80, 70, 100]);
    for (const [x, y] of [
      [60, 122],
      [74, 128],
      [88, 124],
    ] as const)
      k.ell('#302028', x, y, 5, 2.4, 0.3);
  },
  compass(k) {
    k.sky(['#18383c', '#407c78', '#a8c8a8']);
    k.front();
    k.ell('#a87828', 50, 74, 38, 38);
    k.ell('#fff8e0', 50, 74, 32, 32);
    // Eight ticks at 0.785, about an eighth of a turn, run from radius 26 to 31 and stay just
    // inside the face, whose radius is 32.
    for (let i = 0; i < 8; i++)
      k.line(
        '#80684c',
        [
          50 + Math.cos(i * 0.785) * 26,
          74 + Math.sin(i * 0.785) * 26,
          50 + Math.cos(i * 0.785) * 31,
          74 + Math.sin(i * 0.785) * 31,
        ],
        1.6,
      );
    // The two halves of the needle share the edge from 53, 78 to 46, 71, which passes close to the
    // dial's centre. Turning the needle means moving that edge in both shapes.
    k.poly('#d83c40', [72, 54, 53, 78, 46, 71]);
    k.poly('#4868a0', [28, 95, 53, 78, 46, 71]);
    k.line('#d83c40', [64, 40, 70, 36, 74, 42, 68, 48, 68, 52], 2);
    k.ell('#d83c40', 68, 57, 1.4, 1.4);
  },
  gravy(k) {
    k.sky(warm);
    k.front();
    k.ell('#f4f0f0', 50, 106, 44, 17);
    k.ell('#ffffff', 50, 104, 34, 12);
    k.ell('#8a4c20', 50, 100, 24, 10);
    k.ell('#a86830', 48, 97, 18, 6);
    k.poly('#f4f4fa', [50, 34, 84, 30, 88, 50, 66, 56, 56, 52]);
    k.line('#a05c20', [53, 44, 50, 66, 49, 92], 5);
    k.ring('#f4f4fa', 90, 38, 5, 7, 2.6);
    vapour(k, 28, 90, 24);
  },
  eleventh(k) {
    k.sky(['#384048', '#68747c', '#a0a8a8']);
    k.front();
    k.poly('#8c9498', [18, 24, 50, 10, 82, 24, 84, 128, 16, 128]);
    k.poly('#b0b8b8', [18, 24, 50, 10, 82, 24, 80, 28, 50, 15, 20, 28]);
    // The remainder alternates between 0 and 13, so the worn lines end at x 46 and 59 in turn. Ten
    // of them, 7 apart, finish at y 97, and the bright lines below stand apart after a gap.
    for (let i = 0; i < 10; i++) k.line('#788084', [28, 34 + i * 7, 46 + ((i * 13) % 26), 34 + i * 7], 1.2);
    k.line('#fff4c0', [28, 112, 72, 112], 3);
    k.line('#fff4c0', [28, 119, 56, 119], 3);
    star(k, 76, 104, 6);
  },
  handle(k) {
    k.sky(['#282c48', '#585c80', '#a8a0a8']);
    k.glow(50, 76, 42, 'rgba(255,220,160,0.45)');
    k.front();
    k.shape('rgba(255,240,220,0.14)', 'rgba(255,240,220,0.5)', [20, 82, 80, 82, 80, 124, 20, 124], 1);
    k.line('#7a4428', [32, 82, 32, 58, 68, 58, 68, 82], 8);
    k.line('#a86840', [34, 60, 66, 60], 2);
    // The round fittings cover the ends of the handle where it meets the top edge of the faint
    // case at y 82.
    for (const x of [32, 68]) k.ell('#e0b850', x, 82, 5, 5);
  },
  gramophone(k) {
    k.sky(['#381c28', '#784450', '#c89880']);
    k.front();
    k.rect('#70401c', 18, 98, 58, 24);
    k.rect('#985c2c', 18, 98, 58, 4);
    k.ell('#181418', 46, 97, 24, 6);
    k.ell('#d84858', 46, 97, 7, 2);
    k.poly('#e8b438', [54, 70, 60, 78, 96, 60, 90, 14]);
    k.ell('#b07c20', 92, 37, 8, 24, -0.1);
    // The neck joins the horn to the record, so it is drawn after both and its ends lie over them.
    k.line('#c89830', [57, 75, 48, 86, 46, 95], 3.4);
    for (const [x, y] of [
      [24, 44],
      [40, 28],
      [20, 70],
    ] as const) {
      k.ell('#fff0c0', x, y, 3.4, 2.6, -0.4);
      k.line('#fff0c0', [x + 3, y, x + 3, y - 13], 1.2);
    }
  },
  home(k) {
    k.sky(['#081028', '#203460', '#58587c']);
    k.stars(30, 167, 4, 70, '#e8f0ff');
    ground(k, '#18243c', 104);
    k.front();
    k.rect('#3c3444', 26, 66, 48, 50);
    k.poly('#58404c', [20, 68, 50, 40, 80, 68]);
    // The glow lights the wall but must come before the window, which would otherwise be tinted by
    // it. Both are centred on 50, 88, and so are the bars that cross the pane.
    k.glow(50, 88, 34, 'rgba(255,220,120,0.58)');
    k.rect('#ffe898', 40, 78, 20, 20);
    k.rect('#6c4c38', 49, 78, 2, 20);
    k.rect('#6c4c38', 40, 87, 20, 2);
    // The chimney's foot at 58 just passes the roof's slope, which is at about 57.7 where x is 69,
    // so no sky shows beneath it. The smoke starts 2 above its top.
    k.rect('#58404c', 62, 42, 7, 16);
    vapour(k, 65, 40, 22);
  },
};
