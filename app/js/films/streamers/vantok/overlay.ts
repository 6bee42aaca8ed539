/*
 * Works out what is written over the picture at a given second and paints it on a canvas. state
 * turns a kind of overlay and a time into a small record by asking the timetables through pick,
 * and stateKey boils that record down to a string. drawer takes the same record and returns a
 * painter, which hands the pen to the layout of that kind. Nothing is remembered between calls, so
 * seconds may be asked for in any order. The running line is painted apart from this, on a strip
 * of its own.
 */
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { outlined } from '../kit/pieces.ts';

type Pen = CanvasRenderingContext2D;
export type OverlayKind = 'goal' | 'yellowA' | 'yellowB' | 'chat' | 'rec';

const condensed = '"Arial Narrow", "Liberation Sans Narrow", Arial, sans-serif';
const arial = 'Arial, sans-serif';

// ── Who gave what ──

type Timed<T> = readonly (readonly [from: number, value: T])[];
/** The last value whose time has come. */
export const pick = <T>(list: Timed<T>, t: number): T => (list.findLast(([from]) => from <= t) ?? list[0]!)[1];

/** The goal that never moves, until somebody gives something. */
export const raisedAt = 93.06;

/**
 * Timetables have to stay in order of time, since pick takes the last entry whose time has come.
 * At 52 seconds this one still gives the entry from 10, at 53 the next.
 */
const donors: Timed<string> = [
  [0, 'zina_remont: 1 телевизор'],
  [10, 'dimon_nol: 0 р. Танцуй'],
  [53, 'zina_remont: 2 телевизора'],
  [57.4, 'baba_shura77: 1 телевизор, 1 свитер'],
];
const top: Timed<string> = [
  [0, 'zina_remont   4 телевизора'],
  [60, 'zina_remont   7 телевизоров'],
  [78.6, 'zina_remont   9 телевизоров'],
  [98, 'zina_remont   11 телевизоров'],
];
const today: Timed<string> = [
  [0, 'dimon_nol: 0 р.'],
  [34, 'anya_ne_tanya: 0 р.'],
  [38, 'sosed_za_stenoy: 0 р.'],
  [71, 'Товрику: 0 р.'],
  [78.6, 'dimon_nol: 0 р.'],
  [raisedAt, 'АНОНИМ: 60 р.!!!'],
  [99.5, 'anya_ne_tanya: 0 р.'],
  [103.3, 'dimon_nol: 0 р.'],
];
/** Long enough to be read, and no longer: below it somebody dances. */
const big: Timed<string> = [
  [0, 'ТАНЦУЙ'],
  [30.2, ''],
  [30.9, 'С РУКАМИ'],
  [32.8, ''],
  [34.7, 'С ДУШОЙ'],
  [36.8, ''],
  [38.5, 'БЕЗ МУЗЫКИ'],
  [40.8, ''],
  [43.5, 'ХВАТИТ'],
  [45.3, ''],
];
/**
 * Name, order, percentage and sum all change at raisedAt. script.ts writes the same 93.06 once
 * more as moments.pays, so the two have to be moved together.
 */
const month: Timed<string> = [
  [0, 'zina_remont'],
  [raisedAt, 'АНОНИМ'],
];
/**
 * Apart from the first entry and the one at raisedAt, these times are the starts of spoken lines
 * in script.ts. Move a line there and its caption has to follow.
 */
const order: Timed<string> = [
  [0, 'пусть ведёт Товрик'],
  [71.9, 'моргни'],
  [73.6, 'ещё раз'],
  [75.3, 'подмигни'],
  [78.9, 'ничего не делайте'],
  [84.95, 'ничего не делайте. Сначала'],
  [87.8, 'посмотри телевизор'],
  [raisedAt, 'просто так'],
  [99.5, 'поставь стул, где стоял'],
  [103.35, 'посмейся'],
];
/**
 * The chat overlay is up in two scenes, from 21.4 to 28.8 and from 105.62 on. The entry at 105 is
 * therefore in place before the last scene begins, and the change to it is not seen.
 */
const alert: Timed<string> = [
  [0, 'anya_ne_tanya: 0 р. Ёлка, мы тебя видим'],
  [22.9, 'dimon_nol: 0 р. Ёлка в кедах, танцуй'],
  [105, 'dimon_nol: 0 р. Посмейся'],
  [109, 'zina_remont: 100 р. ПЕРЕСТАНЬ'],
];

export interface ChatLine {
  at: number;
  nick: string;
  text: string;
}
const line = (at: number, nick: string, text: string): ChatLine => ({ at, nick, text });
/**
 * Oldest first: chatLines reads from the end and stops at the first line that is too old, so a
 * line out of order could hide others.
 */
const chats: readonly ChatLine[] = [
  line(0, 'anya_ne_tanya', 'где он'),
  line(21.5, 'dimon_nol', 'сбежал'),
  line(22.3, 'sosed_za_stenoy', 'а почему ёлка'),
  line(23.4, 'anya_ne_tanya', 'октябрь же'),
  line(24.5, 'sosed_za_stenoy', 'она в кедах'),
  line(25.7, 'dimon_nol', 'и с бородой'),
  line(27, 'anya_ne_tanya', 'ТОПАЕТ'),
  line(28, 'zina_remont', 'какая живая'),
  line(105, 'dimon_nol', 'ну посмейся'),
  line(106.3, 'anya_ne_tanya', 'ахах'),
  line(107.2, 'sosed_za_stenoy', 'хорошо смеётся'),
  line(107.9, 'dimon_nol', 'спасибо, хватит'),
  line(108.7, 'anya_ne_tanya', 'ВАНТОК ХВАТИТ'),
  line(109.7, 'sosed_za_stenoy', 'слышу через стену'),
  line(110.3, 'dimon_nol', 'сломали человека'),
  line(111, 'zina_remont', 'а стул кто поставит'),
];

// ── States ──

export type OverlayState =
  | { kind: 'goal'; donor: string }
  | { kind: 'yellowA'; top: string; today: string; big: string }
  | { kind: 'yellowB'; top: string; month: string; today: string; order: string; run: number; pct: number }
  | { kind: 'chat'; alert: string; today: string; chat: readonly ChatLine[]; n: number }
  | { kind: 'rec'; dot: boolean };

/**
 * Takes any string as kind and gives undefined for one it doesn't know, which stateKey turns into
 * the empty key.
 */
export function state(kind: string, t: number): OverlayState | undefined {
  if (kind === 'goal') return { kind, donor: pick(donors, t) };
  if (kind === 'yellowA') return { kind, top: pick(top, t), today: pick(today, t), big: pick(big, t) };
  if (kind === 'yellowB')
    return {
      kind,
      top: pick(top, t),
      month: pick(month, t),
      today: pick(today, t),
      order: pick(order, t),
      // The running line begins anew with each scene.
      run: t < 87.5 ? 1 : 2,
      pct: t >= raisedAt ? 21 : 20,
    };
  if (kind === 'chat') {
    // Lines up to and including this second. At 22.5 that is three of them, so n is 3.
    const chat = chats.filter(({ at }) => at <= t);
    return { kind, alert: pick(alert, t), today: pick(today, t), chat, n: chat.length };
  }
  // The fraction of the second decides: the dot is lit for the first 0.62 of it and dark for the
  // rest. At 46.5 it shows, at 46.7 it doesn't.
  if (kind === 'rec') return { kind, dot: t - Math.floor(t) < 0.62 };
  return undefined;
}

/** Names the picture: it is painted anew only when this changes. */
export function stateKey(st: OverlayState | undefined): string {
  switch (st?.kind) {
    case 'goal':
      return ['goal', st.donor].join('|');
    case 'yellowA':
      return ['A', st.top, st.today, st.big].join('|');
    case 'yellowB':
      return ['B', st.top, st.month, st.today, st.order, st.run, st.pct].join('|');
    case 'chat':
      // The number of lines can stand for the lines themselves, because chats is fixed and only
      // grows from its front as time goes on.
      return ['C', st.alert, st.today, st.n].join('|');
    case 'rec':
      return ['rec', st.dot].join('|');
    default:
      return '';
  }
}

// ── Pieces ──

function glowBar(pen: Pen, x0: number, x1: number, y: number, h: number): void {
  // The gradient runs from the top edge to the bottom edge and is transparent at both, so the bar
  // has no hard border. For a bar at 392 that is 92 high, the brightest row is at 392 + 0.55 * 92
  // = 442.6.
  const light = pen.createLinearGradient(0, y, 0, y + h);
  light.addColorStop(0, 'rgba(20, 60, 160, 0.0)');
  light.addColorStop(0.45, 'rgba(70, 150, 255, 0.95)');
  light.addColorStop(0.55, 'rgba(210, 240, 255, 1)');
  light.addColorStop(1, 'rgba(20, 60, 160, 0.0)');
  pen.fillStyle = light;
  pen.fillRect(x0, y, x1 - x0, h);
}

function crown(pen: Pen, x: number, y: number, s: number): void {
  // The corners are given in a square of side 1 and scaled by s. On an empty path the first lineTo
  // merely sets the starting point, so no moveTo is needed.
  pen.beginPath();
  for (const [dx, dy] of [
    [0, 1],
    [0, 0.3],
    [0.3, 0.6],
    [0.5, 0],
    [0.7, 0.6],
    [1, 0.3],
    [1, 1],
  ] as const)
    pen.lineTo(x + dx * s, y + dy * s);
  pen.closePath();
  pen.fillStyle = '#f0c030';
  pen.fill();
  pen.strokeStyle = '#7a4a10';
  pen.lineWidth = 1.5;
  pen.stroke();
  pen.fillStyle = '#d02a2a';
  pen.beginPath();
  pen.arc(x + 0.5 * s, y + 0.75 * s, 0.12 * s, 0, 2 * Math.PI);
  pen.fill();
}

export const message = 'ты управляешь этим стримом!!!!!! ';
/** The font of the running line for a strip so high. */
export const marqueeFont = (h: number): string => `bold ${0.62 * h}px ${arial}`;
export const marquee: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.font = marqueeFont(h);
  pen.textBaseline = 'alphabetic';
  pen.lineJoin = 'round';
  // Measured after the font is set, because the width depends on it. It is also the step of the
  // loop, so h has to be above 0: a width of 0 would never reach the right edge.
  const wide = pen.measureText(message).width;
  for (let x = 0; x < w; x += wide) {
    // Outline first, white on top, or the stroke would eat into the letters. The last copy may run
    // over the right edge of the strip.
    pen.strokeStyle = 'rgba(0, 0, 0, 0.6)';
    pen.lineWidth = 3;
    pen.strokeText(message, x, 0.55 * h);
    pen.fillStyle = '#ffffff';
    pen.fillText(message, x, 0.55 * h);
  }
};

function topBlock(pen: Pen, text: string, best?: string): void {
  // Callers give a baseline, and half the font size is taken off it: 20 with a 19px font becomes
  // 10.5. The size is read out of the font string, so it must be a whole number followed by px;
  // with no match this throws.
  const centre = (words: string, x: number, y: number, font: string, ink: readonly [string, string, number]) =>
    outlined(pen, words, x, y - Number.parseInt(/(\d+)px/.exec(font)![1]!, 10) / 2, font, ink, 'center');
  centre('ТОПТ ДОНАТЕРЫ - 1999', 494, 20, `bold 19px ${condensed}`, ['#dcef3a', '#0c1c06', 3.5]);
  centre(text, 486, 41, `bold 15px ${arial}`, ['#d8d8e4', '#2a2a3a', 2.5]);
  // yellowA passes no second name and gets only the upper list; yellowB passes the donor of the
  // month.
  if (best === undefined) return;
  centre('Донатеры За Октябрь', 287, 10, `11px ${arial}`, ['#e8e8e8', '#202020', 2]);
  centre(best, 290, 23, `bold 11px ${arial}`, ['#c8e050', '#202808', 2]);
}

/**
 * The height is fixed at 22 and the text is neither wrapped nor shrunk, so w has to suit the
 * longest entry of its timetable.
 */
function alertBar(pen: Pen, text: string, x: number, y: number, w: number): void {
  pen.fillStyle = '#f39a30';
  pen.beginPath();
  pen.roundRect(x, y, w, 22, 4);
  pen.fill();
  pen.fillStyle = 'rgba(255, 255, 255, 0.2)';
  pen.fillRect(x + 2, y + 2, w - 4, 6);
  pen.fillStyle = '#ffffff';
  pen.font = `bold 8px ${arial}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillText(text, x + w / 2, y + 14);
}

function ringGoal(pen: Pen, pct: number, x: number, y: number): void {
  pen.fillStyle = 'rgba(250, 236, 236, 0.85)';
  pen.beginPath();
  pen.arc(x, y, 30, 0, 2 * Math.PI);
  pen.fill();
  pen.lineWidth = 6;
  pen.strokeStyle = '#c8303a';
  pen.beginPath();
  pen.arc(x, y, 31, 0, 2 * Math.PI);
  pen.stroke();
  pen.strokeStyle = '#7a1018';
  pen.beginPath();
  // The arc starts at the top, a quarter turn before the canvas's zero angle, and runs clockwise.
  // 20 per cent covers 72 degrees, 21 per cent 75.6.
  pen.arc(x, y, 31, -Math.PI / 2, -Math.PI / 2 + (pct / 100) * 2 * Math.PI);
  pen.stroke();
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = '#c01a24';
  pen.font = `bold 19px ${arial}`;
  pen.fillText(`${pct}%`, x, y + 7);
  // Only two sums exist, 60 roubles apart, and any percentage other than 20 shows the second. They
  // fit the ring when rounded down: 10470 of 50000 is 20.94 per cent, 10530 is 21.06.
  const sum = `Собрано: ${pct === 20 ? 10470 : 10530} / 50000 RUB`;
  pen.font = `6px ${arial}`;
  pen.lineJoin = 'round';
  pen.lineWidth = 1.5;
  pen.strokeStyle = '#000000';
  pen.strokeText(sum, x, y + 48);
  pen.fillStyle = '#f0f0f0';
  pen.fillText(sum, x, y + 48);
}

// ── Layouts, in a frame of 960 by 540 ──

/** Draws larger around a point: letters of six points are for nobody's eyes. */
function larger(pen: Pen, x: number, y: number, k: number, draw: () => void): void {
  // After this the point itself is 0, 0 for draw. restore takes back the scaling and also the
  // fonts and colours set inside, so nothing leaks into the next piece.
  pen.save();
  pen.translate(x, y);
  pen.scale(k, k);
  draw();
  pen.restore();
}

function goal(pen: Pen, pct: number, x: number, y: number, k = 2): void {
  larger(pen, x, y, k, () => {
    outlined(pen, 'НА ТЕЛЕВИЗОР', 0, -47, `bold 10px ${arial}`, ['#ffffff', '#501018', 2.5], 'center');
    ringGoal(pen, pct, 0, 0);
  });
}

const nickColours: Readonly<Record<string, string>> = {
  dimon_nol: '#7fd0ff',
  anya_ne_tanya: '#ff9ec8',
  sosed_za_stenoy: '#b8e878',
  zina_remont: '#ffd060',
};
function chatLines(pen: Pen, lines: readonly ChatLine[]): void {
  // Starts with the newest line at the bottom and climbs 31 for each older one. Ten fit, the tenth
  // at 203; the next would be at 172, above the limit of 190.
  let y = 482;
  // What was said long before the last line belongs to another scene.
  const since = (lines.at(-1)?.at ?? 0) - 30;
  // Copied before it is reversed, since reverse works in place and the list belongs to the state.
  // At 105 the limit is 75, so the talk that ended at 28 is gone. An empty list draws nothing.
  for (const { at, nick, text } of [...lines].reverse()) {
    if (y < 190 || at < since) break;
    const bed = { ground: 'rgb(10 10 20 / 55%)' };
    // The width that comes back places the text right behind the nick.
    const wide = outlined(
      pen,
      `${nick}: `,
      14,
      y,
      `bold 23px ${arial}`,
      [nickColours[nick] ?? '#fff', '#101018', 4],
      bed,
    );
    outlined(pen, text, 14 + wide, y, `23px ${arial}`, ['#ffffff', '#101018', 4], bed);
    y -= 31;
  }
}

/**
 * The mapped type gives each painter the state of its own kind, and a new OverlayKind without a
 * layout won't compile.
 */
const layouts: { [K in OverlayKind]: (pen: Pen, st: Extract<OverlayState, { kind: K }>) => void } = {
  goal(pen, { donor }) {
    // This calls the function goal above, not the method itself: a method in an object literal
    // doesn't bring its own name into scope. The state carries no percentage, so 20 is fixed.
    goal(pen, 20, 850, 118);
    larger(pen, 20, 470, 2.3, () => alertBar(pen, donor, 0, 0, 158));
  },
  yellowA(pen, { top: best, today: last, big: words }) {
    larger(pen, 480, 0, 1.3, () => {
      // Shifts the block so that its own x of 490 lands on 480, the middle of the frame.
      pen.translate(-490, 0);
      crown(pen, 356, 8, 20);
      topBlock(pen, best);
    });
    larger(pen, 16, 14, 2.2, () => alertBar(pen, last, 0, 0, 112));
    // Between two big words there is no bar either.
    if (!words) return;
    glowBar(pen, 0, 960, 392, 92);
    outlined(pen, words, 480, 408, `bold 54px ${condensed}`, ['#ffffff', '#0a2a6a', 9], 'center');
  },
  yellowB(pen, { top: best, month: name, today: last, order: words, pct }) {
    larger(pen, 480, 0, 1.25, () => {
      pen.translate(-490, 0);
      crown(pen, 370, 8, 18);
      topBlock(pen, best, name);
    });
    goal(pen, pct, 868, 122, 1.85);
    larger(pen, 14, 52, 2.2, () => alertBar(pen, last, 0, 0, 106));
    outlined(pen, 'ЗАКАЗ:', 18, 424, `bold 20px ${condensed}`, ['#ffe060', '#201808', 4]);
    outlined(pen, words, 18, 446, `bold 31px ${arial}`, ['#ffffff', '#181820', 6]);
  },
  chat(pen, { alert: words, chat }) {
    // Half of 184 to the left of the point, so the bar sits centred on 480.
    larger(pen, 480, 12, 2.3, () => alertBar(pen, words, -92, 0, 184));
    chatLines(pen, chat);
  },
  rec(pen, { dot }) {
    pen.strokeStyle = 'rgba(255, 255, 255, 0.75)';
    pen.lineWidth = 4;
    // Four corners, each with the directions that lead inwards from it. The arms are 46 wide and
    // 34 high.
    for (const [x, y, dx, dy] of [
      [36, 34, 1, 1],
      [924, 34, -1, 1],
      [36, 506, 1, -1],
      [924, 506, -1, -1],
    ] as const) {
      pen.beginPath();
      pen.moveTo(x + 46 * dx, y);
      pen.lineTo(x, y);
      pen.lineTo(x, y + 34 * dy);
      pen.stroke();
    }
    outlined(pen, 'REC', 94, 56, `bold 28px ${arial}`, ['#ffffff', '#181818', 5]);
    if (!dot) return;
    pen.fillStyle = '#e82a2a';
    pen.beginPath();
    pen.arc(72, 71, 12, 0, 2 * Math.PI);
    pen.fill();
  },
};

export const drawer =
  (st: OverlayState): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.save();
    // Layouts count in 960 by 540 whatever the texture measures: at 1920 by 1080 everything is
    // drawn twice as large. Clearing comes first, while w and h are still in the texture's own
    // pixels.
    pen.scale(w / 960, h / 540);
    // The compiler can't see that the layout and the state belong together, hence the cast. They
    // do, because the kind that picks the layout is read from that very state.
    (layouts[st.kind] as (pen: Pen, st: OverlayState) => void)(pen, st);
    pen.restore();
  };
