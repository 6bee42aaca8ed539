/** How each deed sounds. Names that begin alike share a voice. */
import type { Audio } from './sound.ts';

export type EffectMaker = (a: Audio, t: number, to: AudioNode) => void;

const hertz = (note: number) => 440 * 2 ** ((note - 69) / 12);
const notes =
  (list: readonly number[], gap: number, peak = 0.1, type: OscillatorType = 'triangle', long = 0.4): EffectMaker =>
  (a, t, to) =>
    list.forEach((note, at) => void a.osc(type, hertz(note), t + at * gap, long, peak, to));
const swish =
  (from: number, up: number, dur = 0.16, peak = 0.2): EffectMaker =>
  (a, t, to) =>
    a.nz(t, dur, peak, 'bandpass', from, up, 1.6, to);
const thud =
  (pitch: number, peak: number, dur = 0.14): EffectMaker =>
  (a, t, to) => {
    a.osc('sine', pitch, t, dur, peak, to, pitch / 2.4);
    a.nz(t, dur * 0.6, peak * 0.7, 'lowpass', 900, 160, 1, to);
  };
const all =
  (...makers: readonly EffectMaker[]): EffectMaker =>
  (a, t, to) => {
    for (const make of makers) make(a, t, to);
  };
const later =
  (wait: number, make: EffectMaker): EffectMaker =>
  (a, t, to) =>
    make(a, t + wait, to);
/** A throat: a rough tone through a mouth that is more or less open. */
const throat =
  (pitch: number, mouth: number, dur: number, peak = 0.3, end = 0.7): EffectMaker =>
  (a, t, to) => {
    const filter = new BiquadFilterNode(a.ctx!, { type: 'bandpass', frequency: mouth, Q: 3.4 });
    filter.connect(to);
    const voice = a.osc('sawtooth', pitch * (0.94 + Math.random() * 0.12), t, dur, peak * 2.2, filter, pitch * end);
    const rough = new OscillatorNode(a.ctx!, { frequency: 27 });
    rough.connect(new GainNode(a.ctx!, { gain: pitch * 0.16 })).connect(voice.frequency);
    rough.start(t);
    rough.stop(t + dur + 0.05);
  };
const rattle: EffectMaker = (a, t, to) => {
  for (let bone = 0; bone < 6; bone++)
    a.osc('square', 640 + Math.random() * 900, t + bone * 0.045, 0.05, 0.05, to, 320);
};
const ring =
  (pitch: number, peak: number): EffectMaker =>
  (a, t, to) => {
    for (const [ratio, share] of [
      [1, 1],
      [1.52, 0.6],
      [2.34, 0.4],
    ] as const)
      a.osc('sine', pitch * ratio, t, 0.3, peak * share, to);
  };

const blow = all(thud(150, 0.5), ring(2100, 0.035));
const bang = all(thud(80, 0.7, 0.6), (a, t, to) => a.nz(t, 0.6, 0.5, 'lowpass', 1400, 80, 1, to));
const burn =
  (dur: number): EffectMaker =>
  (a, t, to) => {
    a.nz(t, dur, 0.34, 'bandpass', 500, 1400, 0.8, to);
    a.nz(t, dur * 1.3, 0.16, 'lowpass', 300, 90, 1, to);
  };
const chime = all(notes([88, 93, 97], 0.03, 0.06, 'sine', 0.5), swish(3000, 6000, 0.3, 0.05));
const crackle: EffectMaker = (a, t, to) => {
  for (let spark = 0; spark < 5; spark++)
    a.nz(t + spark * 0.035, 0.05, 0.3, 'highpass', 1800 + Math.random() * 3000, undefined, 1, to);
  a.osc('sawtooth', 90, t, 0.2, 0.12, to, 600);
};
const hiss: EffectMaker = (a, t, to) => a.nz(t, 0.45, 0.2, 'highpass', 3400, 1800, 2, to);
const glimmer = notes([69, 76, 81, 88], 0.05, 0.07, 'sine', 0.6);
const elements: Readonly<Record<string, EffectMaker>> = {
  fire: burn(0.4),
  cold: chime,
  light: crackle,
  poison: hiss,
  magic: glimmer,
};
const elementOf = (name: string): EffectMaker => {
  if (/fire|bomb|inferno|volcano|rock|meteor/.test(name)) return elements.fire!;
  if (/ice|cold|frozen|blizzard|frost/.test(name)) return elements.cold!;
  if (/light|cbolt|lbolt|static/.test(name)) return elements.light!;
  if (/poison|web|plague/.test(name)) return elements.poison!;
  return elements.magic!;
};

const beasts: Readonly<Record<string, EffectMaker>> = {
  imp: throat(330, 1600, 0.26),
  zombie: throat(88, 480, 0.6),
  beast: throat(130, 760, 0.4),
  stone: all(thud(70, 0.5, 0.4), (a, t, to) => a.nz(t, 0.5, 0.3, 'lowpass', 400, 120, 1, to)),
  scout: throat(280, 1100, 0.26, 0.2),
  skeleton: rattle,
  ghost: (a, t, to) => void a.osc('sine', 520, t, 0.9, 0.14, to, 300),
  bat: throat(1300, 3200, 0.14, 0.16, 1.4),
  goat: throat(190, 1300, 0.5, 0.3, 0.9),
  spider: (a, t, to) => a.nz(t, 0.3, 0.24, 'bandpass', 3600, 2200, 8, to),
  witch: throat(410, 1700, 0.45, 0.22, 1.3),
  monk: throat(110, 420, 0.5, 0.25, 0.95),
  jailer: all(throat(95, 600, 0.45), ring(1600, 0.05)),
  demon: throat(72, 660, 0.7, 0.4),
  hero: all(throat(170, 640, 0.9, 0.35), later(0.5, thud(70, 0.5, 0.4))),
};

/** Townsfolk clear their throats in their own way; the goose says what it means. */
const people: Readonly<Record<string, readonly [pitch: number, mouth: number]>> = {
  orsela: [205, 900],
  kelmra: [175, 760],
  tarrin: [235, 1100],
  gudrik: [118, 620],
  dunmarl: [104, 540],
  elderan: [128, 700],
};
const greet =
  (id: string): EffectMaker =>
  (a, t, to) => {
    if (id === 'goose') {
      throat(390, 1250, 0.2, 0.35, 0.8)(a, t, to);
      throat(360, 1150, 0.26, 0.35, 0.75)(a, t + 0.24, to);
      return;
    }
    const [pitch, mouth] = people[id] ?? [150, 700];
    for (const [at, ratio] of [1, 1.12, 0.92].entries())
      throat(pitch * ratio, mouth * (1 + (at % 2) * 0.4), 0.14, 0.2, 0.96)(a, t + at * 0.13, to);
  };

const effects: Readonly<Record<string, EffectMaker>> = {
  ui_click: (a, t, to) => void a.osc('square', 420, t, 0.04, 0.06, to, 300),
  swing: swish(700, 2000, 0.16, 0.5),
  mswing: swish(420, 1200, 0.2, 0.4),
  throw: swish(900, 2600, 0.18, 0.2),
  hit: blow,
  crit: all(blow, ring(1500, 0.09), later(0.05, thud(90, 0.5, 0.2))),
  block: all(ring(900, 0.12), (a, t, to) => a.nz(t, 0.06, 0.3, 'highpass', 2600, undefined, 1, to)),
  growl: beasts.beast!,
  revive: all(rattle, throat(80, 520, 0.8, 0.2, 1.6)),
  heal: notes([72, 76, 79, 84], 0.09, 0.09, 'sine', 0.7),
  wp: notes([57, 64, 69, 76], 0.12, 0.1, 'sine', 1.1),
  portal: all((a, t, to) => void a.osc('sine', 160, t, 0.9, 0.2, to, 900), swish(400, 3000, 0.9, 0.12)),
  cage: all(ring(700, 0.12), later(0.2, ring(560, 0.1)), (a, t, to) => a.nz(t, 0.5, 0.2, 'bandpass', 900, 500, 4, to)),
  quest: notes([62, 66, 69, 74, 78], 0.11, 0.12, 'triangle', 0.9),
  pickup: (a, t, to) => void a.osc('triangle', 520, t, 0.1, 0.16, to, 800),
  gold: notes([98, 102, 105], 0.045, 0.06, 'sine', 0.2),
  drop: thud(210, 0.24, 0.09),
  drop_potion: all(notes([92, 97], 0.03, 0.08, 'sine', 0.16), thud(260, 0.1, 0.06)),
  item_up: (a, t, to) => a.nz(t, 0.06, 0.2, 'bandpass', 900, 1500, 2, to),
  item_down: (a, t, to) => a.nz(t, 0.07, 0.24, 'bandpass', 1100, 500, 2, to),
  equip: all(thud(180, 0.2, 0.08), ring(1800, 0.03)),
  swap: all(swish(800, 1800, 0.12, 0.12), later(0.08, ring(1700, 0.03))),
  potion: (a, t, to) => {
    for (let gulp = 0; gulp < 3; gulp++)
      a.osc('sine', 210 + gulp * 40, t + gulp * 0.12, 0.09, 0.2, to, 420 + gulp * 40);
  },
  sell: notes([91, 96, 100], 0.05, 0.07, 'sine', 0.25),
  buy: notes([100, 96, 91], 0.05, 0.07, 'sine', 0.25),
  repair: all(ring(1300, 0.1), later(0.2, ring(1300, 0.1)), later(0.44, ring(1560, 0.1))),
  identify: notes([76, 83, 88], 0.07, 0.08, 'sine', 0.6),
  imbue: all(ring(1200, 0.12), later(0.25, ring(1500, 0.12)), later(0.5, glimmer)),
  socket: all(ring(2400, 0.06), thud(300, 0.12, 0.05)),
  runeword: notes([50, 57, 62, 69, 74, 81], 0.1, 0.12, 'triangle', 1.2),
  learn: notes([62, 69, 74], 0.08, 0.1),
  lvlup: notes([57, 62, 66, 69, 74, 78], 0.09, 0.12, 'triangle', 0.9),
  whirl: swish(500, 1500, 0.24, 0.22),
  static: crackle,
  teleport: (a, t, to) => void a.osc('sine', 240, t, 0.34, 0.2, to, 2100),
  firewall: burn(0.8),
  curse: throat(70, 900, 0.6, 0.26, 1.8),
  form: all(throat(150, 700, 0.6, 0.36, 0.5), swish(300, 1400, 0.5, 0.16)),
  summon: all(swish(200, 1800, 0.5, 0.2), notes([45, 52, 57], 0.08, 0.1)),
  body: (a, t, to) => a.nz(t, 0.25, 0.2, 'lowpass', 700, 300, 1, to),
  bow: all((a, t, to) => void a.osc('triangle', 190, t, 0.12, 0.2, to, 90), swish(1200, 3200, 0.14, 0.14)),
  quill: swish(2200, 4200, 0.1, 0.16),
  chain: crackle,
  stream: burn(0.3),
  blast: bang,
  slam: bang,
  warcry: throat(140, 820, 0.7, 0.45, 0.8),
  barrel: (a, t, to) => {
    a.nz(t, 0.2, 0.4, 'bandpass', 1200, 320, 1, to);
    for (let plank = 0; plank < 4; plank++)
      a.osc('triangle', 190 + Math.random() * 160, t + plank * 0.05, 0.07, 0.14, to, 90);
  },
  urn: (a, t, to) => {
    for (let shard = 0; shard < 7; shard++)
      a.osc('sine', 1500 + Math.random() * 2400, t + shard * 0.03, 0.09, 0.07, to);
  },
  chest: all(throat(120, 900, 0.4, 0.1, 1.4), later(0.3, thud(160, 0.25, 0.08))),
  unlock: all(ring(2600, 0.05), later(0.15, throat(120, 900, 0.4, 0.1, 1.4))),
  shrine: notes([64, 71, 76, 83, 88], 0.07, 0.08, 'sine', 1),
  cairn: notes([52, 64], 0.02, 0.16, 'sine', 1.4),
  cairn_wrong: notes([52, 51, 46], 0.12, 0.14, 'sawtooth', 0.3),
  tome: (a, t, to) => a.nz(t, 0.35, 0.16, 'bandpass', 2400, 1200, 1, to),
};

const families: readonly (readonly [prefix: string, make: (rest: string) => EffectMaker])[] = [
  ['hit_', elementOf],
  ['cast_', elementOf],
  ['nova_', (rest) => all(elementOf(rest), swish(300, 2400, 0.4, 0.18))],
  ['storm_', (rest) => all(elementOf(rest), thud(70, 0.3, 0.5))],
  [
    'buff_',
    (rest) =>
      /shout|cry|orders/.test(rest)
        ? effects.warcry!
        : all(elementOf(rest), notes([60, 67, 72], 0.06, 0.07, 'sine', 0.7)),
  ],
  ['npc_', greet],
  ['wake_', (rest) => beasts[rest] ?? beasts.beast!],
  [
    'death_',
    (rest) => all(beasts[rest] ?? beasts.beast!, later(0.12, rest === 'skeleton' ? rattle : thud(90, 0.3, 0.25))),
  ],
];

const known = new Map<string, EffectMaker | undefined>();
export function effectFor(name: string): EffectMaker | undefined {
  if (Object.hasOwn(effects, name)) return effects[name];
  if (!known.has(name)) {
    const family = families.find(([prefix]) => name.startsWith(prefix));
    known.set(name, family?.[1](name.slice(family[0].length)));
  }
  return known.get(name);
}
