import type { Look } from '../rules/types.ts';
import { type Batches, type Colour, mix, type P3, type Rgb, type Ring, rgb, shade } from './geo.ts';
import { Figure, type Model } from './models.ts';

interface Shape {
  long: number;
  /** Of the back above the ground. */
  high: number;
  thick: number;
  head: number;
  snout: number;
  neck: number;
  ears: 'up' | 'down' | 'round' | 'none';
  tail: number;
  leg: number;
  tex?: string;
}
const shapes: Readonly<Record<string, Shape>> = {
  dog: {
    long: 0.62,
    high: 0.56,
    thick: 0.15,
    head: 0.125,
    snout: 0.13,
    neck: 0.16,
    ears: 'down',
    tail: 0.34,
    leg: 0.036,
  },
  wolf: {
    long: 0.8,
    high: 0.66,
    thick: 0.17,
    head: 0.135,
    snout: 0.18,
    neck: 0.18,
    ears: 'up',
    tail: 0.42,
    leg: 0.042,
  },
  rat: { long: 0.6, high: 0.28, thick: 0.15, head: 0.12, snout: 0.14, neck: 0.06, ears: 'round', tail: 0.7, leg: 0.03 },
  mouse: {
    long: 0.2,
    high: 0.12,
    thick: 0.07,
    head: 0.058,
    snout: 0.05,
    neck: 0.02,
    ears: 'round',
    tail: 0.26,
    leg: 0.012,
  },
  bear: { long: 1, high: 0.82, thick: 0.33, head: 0.2, snout: 0.18, neck: 0.16, ears: 'round', tail: 0.06, leg: 0.1 },
  cow: {
    long: 1.15,
    high: 1.08,
    thick: 0.32,
    head: 0.18,
    snout: 0.24,
    neck: 0.26,
    ears: 'down',
    tail: 0.6,
    leg: 0.066,
    tex: 'skin',
  },
  goat: {
    long: 0.7,
    high: 0.64,
    thick: 0.17,
    head: 0.11,
    snout: 0.16,
    neck: 0.24,
    ears: 'down',
    tail: 0.1,
    leg: 0.035,
  },
  cat: { long: 0.42, high: 0.3, thick: 0.09, head: 0.09, snout: 0.04, neck: 0.08, ears: 'up', tail: 0.4, leg: 0.024 },
  dragon: {
    long: 1.35,
    high: 0.95,
    thick: 0.33,
    head: 0.2,
    snout: 0.32,
    neck: 0.62,
    ears: 'none',
    tail: 1.5,
    leg: 0.1,
    tex: 'leather',
  },
  griffin: {
    long: 0.9,
    high: 0.86,
    thick: 0.24,
    head: 0.16,
    snout: 0.16,
    neck: 0.34,
    ears: 'up',
    tail: 0.6,
    leg: 0.05,
  },
};

function face(head: Batches, kind: string, s: Shape, col: Colour): void {
  const fur = head.of(s.tex ?? 'fur');
  const plain = head.of('plain');
  const r = s.head;
  const muzzle: Colour =
    kind === 'cow' ? '#e8b0a0' : kind === 'bear' ? '#a8825a' : kind === 'griffin' ? '#e0a83a' : shade(col, 1.12);
  fur.ball(0, 0, r * 0.4, r, r * 0.94, r * 1.05, { segs: 11, rows: 8, col });
  fur.rod(
    [0, -r * 0.18, r * 0.9],
    [0, -r * 0.32, r * 0.9 + s.snout],
    r * 0.62,
    r * (kind === 'rat' || kind === 'mouse' || kind === 'griffin' ? 0.16 : 0.42),
    { segs: 9, col: muzzle },
  );
  fur.ball(0, -r * 0.32, r * 0.9 + s.snout, r * 0.42, r * 0.36, r * 0.2, { segs: 8, rows: 5, col: muzzle });
  if (kind !== 'griffin')
    plain.ball(0, -r * 0.14, r * 0.98 + s.snout, r * 0.2, r * 0.15, r * 0.14, {
      segs: 7,
      rows: 5,
      col: kind === 'rat' || kind === 'mouse' || kind === 'cow' ? '#c87a78' : '#1c1614',
    });
  for (const side of [1, -1]) {
    const [x, y, z] = [side * r * 0.46, r * 0.24, r * 1.16];
    plain.ball(x, y, z, r * 0.2, r * 0.22, r * 0.14, {
      segs: 8,
      rows: 5,
      col: kind === 'dragon' ? '#f0b030' : '#f4eee0',
    });
    plain.ball(x, y, z + r * 0.09, kind === 'dragon' ? r * 0.05 : r * 0.14, r * 0.17, r * 0.09, {
      segs: 7,
      rows: 5,
      col: kind === 'wolf' ? '#c8902a' : '#1c120e',
    });
    plain.ball(x + r * 0.04, y + r * 0.07, z + r * 0.17, r * 0.035, r * 0.035, r * 0.02, {
      segs: 4,
      rows: 3,
      col: '#ffffff',
    });
    if (s.ears === 'up')
      fur.rod([side * r * 0.55, r * 0.6, r * 0.2], [side * r * 0.78, r * 1.6, r * 0.1], r * 0.34, r * 0.04, {
        segs: 6,
        col: shade(col, 0.82),
      });
    if (s.ears === 'round')
      fur.ball(side * r * 0.8, r * 0.82, r * 0.1, r * 0.4, r * 0.42, r * 0.14, {
        segs: 8,
        rows: 5,
        col: mix(col, '#d8908a', 0.35),
      });
    if (s.ears === 'down')
      fur.line(
        [
          [side * r * 0.72, r * 0.66, r * 0.2],
          [side * r * 1.2, r * 0.45, r * 0.15],
          [side * r * 1.3, -r * 0.45, r * 0.3],
        ],
        r * 0.3,
        r * 0.22,
        { segs: 6, col: shade(col, 0.7) },
      );
    if (kind === 'cow' || kind === 'goat' || kind === 'dragon')
      head.of('skin').line(
        [
          [side * r * 0.5, r * 0.8, r * 0.1],
          [side * r * 1.1, r * 1.25, 0],
          [side * r * 1.15, r * 1.9, kind === 'dragon' ? -r * 0.9 : r * 0.1],
        ],
        r * 0.17,
        r * 0.03,
        { segs: 6, col: '#e8dcc0' },
      );
  }
  if (kind === 'dragon')
    for (let tooth = 0; tooth < 6; tooth++)
      plain.rod(
        [(tooth - 2.5) * r * 0.17, -r * 0.4, r + s.snout],
        [(tooth - 2.5) * r * 0.17, -r * 0.72, r + s.snout],
        r * 0.06,
        0.002,
        { segs: 4, col: '#f4ecd8' },
      );
}

interface Beast {
  figure: Figure;
  body: Batches;
  kind: string;
  s: Shape;
  col: Rgb;
  tex: string;
  /** Half of its length. */
  half: number;
}

function barrel({ body, kind, s, col, tex, half }: Beast): void {
  const belly = kind === 'cow' ? rgb('#f0e8dc') : mix(col, '#f0e0c0', 0.35);
  // A lying tube: rings along z.
  const rings: Ring[] = [];
  for (let at = 0; at <= 12; at++) {
    const share = at / 12;
    const full = Math.sin(Math.PI * (0.04 + share * 0.92)) ** 0.42;
    const waist = 1 - 0.16 * Math.sin(Math.PI * Math.min(1, Math.max(0, (0.62 - share) / 0.5)));
    const chest = 0.86 + 0.16 * share;
    rings.push([
      0,
      -half * 1.04 + share * half * 2.08,
      0.012 * Math.sin(share * 6),
      s.thick * full * waist * chest,
      s.thick * full * waist * (chest + 0.05),
    ]);
  }
  lay(body, tex, rings, col);
  lay(
    body,
    tex,
    rings.slice(2, 11).map(([x, y, z, a, b]): Ring => [x, y, z + s.thick * 0.16, a * 0.86, b * 0.94]),
    belly,
  );
  if (kind === 'cow')
    for (const [x, y, z, r] of [
      [0.24, 0.05, 0.2, 0.15],
      [-0.25, 0.08, -0.15, 0.18],
      [0.2, 0.12, -0.4, 0.13],
      [-0.18, 0.12, 0.36, 0.14],
    ] as const)
      body.of('skin').ball(x, y, z, r * 0.62, r, r * 1.2, { segs: 8, rows: 6, col: '#3a2a22' });
}

function neckAndHead({ figure, kind, s, col, tex, half }: Beast): void {
  const neckTop: P3 = [0, s.neck * 0.8, s.neck * 0.62];
  const head = figure.add('head', [0, s.thick * 0.35, half * 0.9], 'body');
  head
    .of(tex)
    .line(
      [[0, -s.thick * 0.2, -s.thick * 0.3], [neckTop[0], neckTop[1] * 0.6, neckTop[2] * 0.4], neckTop],
      s.thick * 0.72,
      s.head * 0.72,
      { segs: 9, col },
    );
  const skull = figure.add('skull', neckTop, 'head');
  face(skull, kind, s, col);
}

function beastTail({ figure, kind, s, col, tex, half }: Beast): void {
  const tail = figure.add('tail', [0, s.thick * 0.4, -half * 0.95], 'body');
  const isThin = kind === 'rat' || kind === 'mouse' || kind === 'cow';
  const root = kind === 'dragon' ? 0.2 : isThin ? 0.022 : 0.045;
  const up = kind === 'dog' ? 0.9 : isThin ? -0.3 : 0.05;
  tail.of(isThin ? 'skin' : tex).line(
    [
      [0, 0, 0],
      [0, s.tail * 0.3 * up, -s.tail * 0.42],
      [0, s.tail * 0.75 * up, -s.tail * (up > 0.5 ? 0.6 : 0.95)],
    ],
    root * (s.thick / 0.16) ** 0.3,
    0.012,
    { segs: 7, col: isThin ? mix(col, '#d89a90', 0.5) : shade(col, 0.92) },
  );
}

function beastLeg({ figure, kind, s, col, tex }: Beast, end: string, side: string, x: number, z: number): void {
  const legLong = s.high - s.thick * 1.1;
  const upper = figure.add(`${end}${side}`, [x * s.thick * 0.56, -s.thick * 0.1, z], 'body');
  const lower = figure.add(`${end}${side}b`, [0, -legLong * 0.5, 0], `${end}${side}`);
  const t = s.leg;
  const haunch = end === 'B' ? 2.5 : 2;
  upper.of(tex).ball(0, -t * 0.6, 0, t * haunch * 0.72, t * haunch * 1.15, t * haunch, {
    segs: 9,
    rows: 6,
    col: shade(col, 0.97),
  });
  upper.of(tex).rod([0, -t * 0.6, 0], [0, -legLong * 0.5, 0], t * 1.5, t * 1.15, { segs: 8, col: shade(col, 0.95) });
  upper.of(tex).ball(0, -legLong * 0.5, 0, t * 1.2, t * 1.2, t * 1.2, { segs: 7, rows: 5, col: shade(col, 0.92) });
  lower.of(tex).rod([0, 0.01, 0], [0, -legLong * 0.47, 0], t * 1.15, t * 0.85, { segs: 7, col: shade(col, 0.86) });
  lower.of(tex).ball(0, -legLong * 0.48, t * 0.6, t * 1.15, t * 0.75, t * 1.6, {
    segs: 7,
    rows: 5,
    col: kind === 'cow' || kind === 'goat' ? '#3a302a' : shade(col, 0.78),
  });
}

function wings({ figure, kind, s, col, tex, half }: Beast): void {
  for (const [side, x] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    const wing = figure.add(`wing${side}`, [x * s.thick * 0.6, s.thick * 0.7, half * 0.4], 'body');
    const skin = kind === 'dragon' ? shade(mix(col, '#a83a3a', 0.35), 1) : shade(col, 1.15);
    const tips: P3[] = [
      [x * 0.5, 0.62, 0.1],
      [x * 1.5, 0.8, -0.1],
      [x * 1.45, 0.2, -0.62],
      [x * 0.95, 0, -0.8],
      [x * 0.4, -0.05, -0.75],
    ];
    wing.of('leather').line([[0, 0, 0], tips[0]!, tips[1]!], 0.05, 0.014, { segs: 6, col: shade(col, 0.9) });
    for (let at = 1; at < tips.length - 1; at++) {
      wing
        .of(tex)
        .tri(tips[0]!, tips[at]!, tips[at + 1]!, [0, 0], [1, 0], [1, 1], undefined, skin)
        .tri(tips[at + 1]!, tips[at]!, tips[0]!, [1, 1], [1, 0], [0, 0], undefined, shade(skin, 0.8));
      wing.of('leather').rod(tips[0]!, tips[at]!, 0.016, 0.006, { segs: 4, col: shade(col, 0.8) });
    }
    wing
      .of(tex)
      .tri([0, 0, 0], tips[0]!, tips[4]!, [0, 0], [1, 0], [0, 1], undefined, skin)
      .tri(tips[4]!, tips[0]!, [0, 0, 0], [0, 1], [1, 0], [0, 0], undefined, skin);
  }
}

function spikes({ body, s, col, half }: Beast): void {
  for (let at = 0; at < 8; at++)
    body
      .of('leather')
      .rod(
        [0, s.thick * 0.9, half * 0.8 - at * s.long * 0.12],
        [0, s.thick * 1.45, half * 0.72 - at * s.long * 0.12],
        0.05,
        0.004,
        { segs: 4, col: shade(col, 1.6) },
      );
}

function fourLegged(look: Look): Model {
  const kind = look.kind!;
  const s = shapes[kind] ?? shapes.dog!;
  const figure = new Figure();
  const body = figure.add('body', [0, s.high - s.thick, 0]);
  const col = rgb(look.col ?? '#8a6a40');
  const one: Beast = { figure, body, kind, s, col, tex: s.tex ?? 'fur', half: s.long / 2 };
  barrel(one);
  neckAndHead(one);
  beastTail(one);
  for (const [end, z] of [
    ['F', one.half * 0.7],
    ['B', -one.half * 0.72],
  ] as const) {
    beastLeg(one, end, 'L', 1, z);
    beastLeg(one, end, 'R', -1, z);
  }
  if (kind === 'dog') bags(body, s);
  if (kind === 'dragon' || kind === 'griffin') wings(one);
  if (kind === 'dragon') spikes(one);
  return figure.done('quad', s.high + s.neck * 0.7 + s.head, look.size ?? 1);
}

/** The common property, on both sides of the dog, with the ladle sticking out. */
function bags(body: Batches, s: Shape): void {
  const leather = body.of('leather');
  for (const side of [1, -1]) {
    leather.box([side * s.thick * 0.95 - 0.045, -0.13, -0.14], [side * s.thick * 0.95 + 0.045, 0.07, 0.12], '#8a4a2a', {
      top: 0.86,
    });
    leather.box([side * s.thick * 0.95 - 0.05, 0.0, -0.145], [side * s.thick * 0.95 + 0.05, 0.08, 0.125], '#6a3420', {
      top: 0.8,
    });
    body
      .of('metal')
      .ball(side * (s.thick * 0.95 + 0.05), 0.01, 0, 0.014, 0.014, 0.014, { segs: 6, rows: 4, col: '#e0b84a' });
  }
  leather.tube(
    [
      [0, -0.01, 0, 0.01, 0.01],
      [0, 0.0, 0, 0.01, 0.01],
    ],
    { segs: 4, col: '#6a3420' },
  );
  lay(
    body,
    'leather',
    [
      [0, -0.05, 0, s.thick * 1.04, s.thick * 1.09],
      [0, 0.05, 0, s.thick * 1.05, s.thick * 1.1],
    ],
    '#5a2e1a',
  );
  lay(
    body,
    'cloth',
    [
      [0, 0.2, 0, s.thick * 0.9, s.thick * 1.0],
      [0, 0.27, 0.0, s.thick * 0.72, s.thick * 0.82],
    ],
    '#c83a32',
  );
  body.of('grain').rod([0.17, 0.05, 0.02], [0.2, 0.27, 0.05], 0.012, 0.012, { segs: 5, col: '#c89a64' });
  body.of('grain').ball(0.205, 0.3, 0.055, 0.036, 0.045, 0.016, { segs: 7, rows: 5, col: '#c89a64' });
}

/** A tube whose rings follow the z axis instead of y: `[x, along, down, across, high]`. */
function lay(on: Batches, tex: string, rings: readonly Ring[], col: Colour): void {
  const from = new Figure().add('x', [0, 0, 0]).of(tex).tube(rings, { segs: 12, col });
  const { v } = from;
  const to = on.of(tex);
  for (let at = 0; at < v.length; at += 11)
    to.vert(
      [-v[at]!, -v[at + 2]!, v[at + 1]!],
      [v[at + 3]!, v[at + 4]!],
      [-v[at + 5]!, -v[at + 7]!, v[at + 6]!],
      [v[at + 8]!, v[at + 9]!, v[at + 10]!],
    );
}

function spider(look: Look): Model {
  const col = rgb(look.col ?? '#3a3038');
  const figure = new Figure();
  const body = figure.add('body', [0, 0.42, 0]);
  const fur = body.of('fur');
  fur.ball(0, 0.1, -0.34, 0.3, 0.26, 0.36, { segs: 12, rows: 8, col });
  fur.ball(0, 0.04, 0.1, 0.17, 0.14, 0.2, { segs: 10, rows: 7, col: shade(col, 1.15) });
  for (let at = 0; at < 3; at++)
    body.of('plain').ball(0, 0.32 - at * 0.03, -0.26 - at * 0.13, 0.07 - at * 0.012, 0.02, 0.045, {
      segs: 7,
      rows: 4,
      col: '#c8503a',
    });
  for (const [x, y, r] of [
    [0.05, 0.1, 0.034],
    [-0.05, 0.1, 0.034],
    [0.1, 0.13, 0.02],
    [-0.1, 0.13, 0.02],
    [0.03, 0.15, 0.018],
    [-0.03, 0.15, 0.018],
  ] as const) {
    body.of('plain').ball(x, y, 0.27, r, r, r * 0.7, { segs: 7, rows: 5, col: '#f0e8a0' });
    body.of('plain').ball(x, y, 0.27 + r * 0.6, r * 0.5, r * 0.5, r * 0.3, { segs: 5, rows: 4, col: '#100c0c' });
  }
  for (const side of [1, -1])
    body.of('skin').line(
      [
        [side * 0.05, -0.02, 0.27],
        [side * 0.07, -0.1, 0.33],
        [side * 0.03, -0.18, 0.31],
      ],
      0.03,
      0.004,
      { segs: 5, col: '#1c1418' },
    );
  for (let leg = 0; leg < 8; leg++) {
    const side = leg < 4 ? -1 : 1;
    const k = leg % 4;
    const upper = figure.add(`leg${leg}`, [side * 0.13, 0.04, 0.18 - k * 0.1], 'body');
    const lower = figure.add(`leg${leg}b`, [side * 0.5, 0, 0], `leg${leg}`);
    upper.of('fur').rod([0, 0, 0], [side * 0.5, 0, 0], 0.04, 0.028, { segs: 6, col });
    lower.of('fur').rod([0, 0, 0], [side * 0.24, -0.64, 0], 0.028, 0.008, { segs: 6, col: shade(col, 0.8) });
  }
  return figure.done('spider', 0.8, look.size ?? 1);
}

function wisp(look: Look): Model {
  const col = rgb(look.col ?? '#8ae0b0');
  const figure = new Figure();
  const body = figure.add('body', [0, 1.15, 0]);
  const light = body.of('plain');
  light.ball(0, 0, 0, 0.15, 0.17, 0.15, { segs: 12, rows: 8, col: mix(col, '#ffffff', 0.5) });
  light.rod([0, -0.1, 0], [0, -0.42, -0.1], 0.11, 0.004, { segs: 9, col });
  for (const side of [1, -1])
    light.ball(side * 0.055, 0.03, 0.135, 0.022, 0.032, 0.012, { segs: 7, rows: 5, col: '#10241c' });
  light.box([-0.03, -0.06, 0.134], [0.03, -0.048, 0.146], '#10241c');
  // He writes who drowned, and in what.
  body.of('paper').box([-0.3, -0.16, 0.05], [-0.14, 0.06, 0.062], '#f4e8c8');
  body.of('plain').rod([0.2, -0.1, 0.12], [0.3, 0.16, 0.05], 0.005, 0.018, { segs: 4, col: '#ffffff' });
  return figure.done('wisp', 1.5, look.size ?? 1);
}

function rage(look: Look): Model {
  const col = rgb(look.col ?? '#c84a2a');
  const figure = new Figure();
  const body = figure.add('body', [0, 0.5, 0]);
  body.of('plain').tube(
    [
      [0, -0.48, 0, 0.02, 0.02, shade(col, 0.25)],
      [0, -0.2, 0, 0.13, 0.12, shade(col, 0.5)],
      [0, 0.3, 0, 0.25, 0.2, col],
      [0, 0.62, 0, 0.36, 0.22, shade(col, 1.2)],
      [0, 0.8, 0, 0.14, 0.13, shade(col, 1.3)],
    ],
    { segs: 12 },
  );
  body.of('plain').ball(0, 0.98, 0.04, 0.19, 0.21, 0.19, { segs: 11, rows: 8, col: shade(col, 1.4) });
  for (const side of [1, -1]) {
    body
      .of('plain')
      .rod([side * 0.03, 1.03, 0.21], [side * 0.12, 1.09, 0.17], 0.022, 0.034, { segs: 6, col: '#fff4b0' });
    body.of('plain').line(
      [
        [side * 0.08, 1.14, 0.05],
        [side * 0.2, 1.32, 0],
        [side * 0.14, 1.46, 0.03],
      ],
      0.05,
      0.004,
      { segs: 6, col: '#ffb04a' },
    );
  }
  body.of('plain').box([-0.08, 0.86, 0.2], [0.08, 0.9, 0.225], '#3a0c08');
  for (const [side, x] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    const arm = figure.add(`uarm${side}`, [x * 0.34, 0.62, 0], 'body');
    arm.of('plain').line(
      [
        [0, 0, 0],
        [x * 0.08, -0.3, 0.02],
        [x * 0.05, -0.62, 0.12],
      ],
      0.09,
      0.07,
      { segs: 8, col: shade(col, 1.1) },
    );
    arm.of('plain').ball(x * 0.05, -0.7, 0.14, 0.12, 0.13, 0.12, { segs: 9, rows: 6, col: '#ff9a3a' });
  }
  return figure.done('rage', 1.9, look.size ?? 1);
}

/** A chest, or whatever one sat on, with legs and an opinion. */
/** He has left on foot, with a small bundle. */
function goose(look: Look): Model {
  const col = rgb(look.col ?? '#f0f0ec');
  const figure = new Figure();
  const body = figure.add('body', [0, 0.34, 0]);
  const plain = body.of('plain');
  plain.ball(0, 0, 0, 0.17, 0.16, 0.27, { segs: 14, rows: 10, col });
  plain.rod([0, 0.05, -0.2], [0, 0.14, -0.4], 0.1, 0.02, { segs: 8, col: shade(col, 0.94) });
  for (const side of [1, -1]) {
    plain.ball(side * 0.145, 0.03, -0.03, 0.045, 0.11, 0.22, { segs: 10, rows: 7, col: shade(col, 0.86) });
    plain.rod([side * 0.07, -0.12, 0], [side * 0.07, -0.33, 0.01], 0.016, 0.014, { segs: 6, col: '#e88a2a' });
    plain.box([side * 0.07 - 0.045, -0.34, -0.01], [side * 0.07 + 0.045, -0.32, 0.11], '#e88a2a');
  }
  plain.line(
    [
      [0, 0.07, 0.2],
      [0, 0.26, 0.29],
      [0, 0.44, 0.24],
      [0, 0.55, 0.26],
    ],
    0.075,
    0.045,
    { segs: 9, col },
  );
  const head = figure.add('head', [0, 0.56, 0.27], 'body').of('plain');
  head.ball(0, 0.02, 0.01, 0.062, 0.06, 0.075, { segs: 10, rows: 8, col });
  head.rod([0, 0.01, 0.06], [0, -0.012, 0.19], 0.036, 0.014, { segs: 7, col: '#e88a2a' });
  for (const side of [1, -1])
    head.ball(side * 0.05, 0.035, 0.035, 0.012, 0.015, 0.012, { segs: 6, rows: 5, col: '#14100c' });
  plain.ball(0.27, -0.24, 0.1, 0.09, 0.08, 0.09, { segs: 9, rows: 7, col: '#b8402a' });
  plain.rod([0.27, -0.17, 0.1], [0.29, -0.08, 0.1], 0.03, 0.05, { segs: 6, col: '#d8603a' });
  return figure.done('goose', 1, look.size ?? 1);
}

function mimic(look: Look): Model {
  const col = rgb(look.col ?? '#7a5a34');
  const figure = new Figure();
  const body = figure.add('body', [0, 0.36, 0]);
  body.of('wood').box([-0.34, 0, -0.24], [0.34, 0.3, 0.24], mix(col, '#ffffff', 0.4), { uv: 1.2 });
  body.of('metal').box([-0.36, 0.25, -0.26], [0.36, 0.31, 0.26], '#8a8a90');
  for (let tooth = 0; tooth < 8; tooth++)
    body.of('plain').rod([-0.3 + tooth * 0.086, 0.3, 0.22], [-0.3 + tooth * 0.086, 0.4, 0.23], 0.03, 0.002, {
      segs: 4,
      col: '#f4ecd4',
    });
  body.of('skin').line(
    [
      [0, 0.3, 0.1],
      [0, 0.32, 0.3],
      [0.04, 0.12, 0.44],
    ],
    0.07,
    0.04,
    { segs: 8, col: '#c84a5a' },
  );
  const head = figure.add('head', [0, 0.32, -0.22], 'body');
  head.of('wood').box([-0.35, 0.06, 0], [0.35, 0.26, 0.48], mix(col, '#ffffff', 0.4), { top: 0.8, uv: 1.2 });
  for (const side of [1, -1]) {
    head.of('plain').ball(side * 0.14, 0.2, 0.46, 0.06, 0.06, 0.04, { segs: 8, rows: 6, col: '#f4ecc0' });
    head.of('plain').ball(side * 0.13, 0.2, 0.495, 0.026, 0.03, 0.014, { segs: 6, rows: 4, col: '#1a0e0a' });
  }
  for (const [end, z] of [
    ['F', 0.17],
    ['B', -0.17],
  ] as const)
    for (const [side, x] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const leg = figure.add(`${end}${side}`, [x * 0.27, 0.02, z], 'body');
      leg.of('grain').rod([0, 0, 0], [0, -0.36, 0], 0.05, 0.032, { segs: 7, col });
      figure.add(`${end}${side}b`, [0, -0.2, 0], `${end}${side}`);
    }
  return figure.done('quad', 0.95, look.size ?? 1);
}

export function beast(look: Look): Model {
  const { kind } = look;
  if (kind === 'spider') return spider(look);
  if (kind === 'wisp') return wisp(look);
  if (kind === 'goose') return goose(look);
  if (kind === 'rage') return rage(look);
  return kind === 'mimic' ? mimic(look) : fourLegged(look);
}
