import { type Band, type BandName, bandOf, guests, type Layer } from './bands.ts';
import { isDrum } from './drums.ts';
import { readMelody, type Section } from './notation.ts';
import { type Score, upbeatOf, type VocalPart } from './score.ts';
import { singable } from './singable.ts';

/**
 * A whole song out of a verse and a refrain. The band of a style does the rest: it plays the refrain's tune as an intro,
 * answers the singer in his rests, fills the last bar before something new, takes breath in the bridge, gives all in
 * the last refrain, and comes to an end together.
 *
 *     export const score = arrange({
 *       title: 'Фикус', style: 'disco', singers: { vera: { size: 1.16 } },
 *       parts: {
 *         verse1: { chords: 'Am F C G', singer: 'vera', melody: 'A2 A2 c2 B2 | A4 F4 | G2 G2 e2 d2 | B8', words: 'Вот стоит у окна / фикус / он не спит до утра' },
 *         verse2: { like: 'verse1', words: '…' },
 *         refrain: { chords: 'F G Am Am', singer: 'vera', melody: '…', words: '…' },
 *         bridge: { chords: 'Dm E7' },
 *       },
 *       form: 'intro verse1 refrain verse2 refrain solo bridge refrain ending',
 *     });
 *
 * Without a `melody` one is found for the words: lines share the bars evenly, and a vowel with an acute (`стои́т`) falls on a
 * beat. `intro`, `solo` and `ending` need not be written. A film asks its `ScoreReader` for the last refrain as `refrain!`.
 */
export interface SongPlan {
  title: string;
  style: BandName;
  bpm?: number;
  singers?: Score['singers'];
  parts: Readonly<Record<string, PartPlan>>;
  form: string;
  /** Seconds before the first beat. */
  offset?: number;
  /** Players of the song's own, beside those of the band. */
  players?: Band['players'];
}

export interface PartPlan {
  /** Takes over what is not said here. */
  like?: string;
  chords?: string;
  singer?: string;
  melody?: string;
  words?: string;
  /** Whoever else sings. */
  vocals?: readonly VocalPart[];
  /** How the band plays; found in the part's name when left out. */
  as?: Manner;
  /** Patterns or melodies of more players; an empty one silences a player of the band. */
  plays?: Layer;
  /** `0.8`, or `0.5>1`. */
  level?: string;
}
type Manner = 'intro' | 'verse' | 'refrain' | 'bridge' | 'solo' | 'ending';

const manners: readonly (readonly [RegExp, Manner])[] = [
  [/intro|вступ/i, 'intro'],
  [/refrain|chorus|hook/i, 'refrain'],
  [/bridge|break|quiet/i, 'bridge'],
  [/solo/i, 'solo'],
  [/end|outro|coda/i, 'ending'],
];
const mannerOf = (name: string): Manner => manners.find(([words]) => words.test(name))?.[1] ?? 'verse';

const levels: Record<Manner, string> = {
  intro: '0.75>0.9',
  verse: '0.82',
  refrain: '1',
  bridge: '0.6>0.95',
  solo: '0.95',
  ending: '1',
};

const wordsOf = (chords: string) => chords.trim().split(/\s+/);
/** A pattern over so many signs. */
const spread = (pattern: string, length: number) => pattern.repeat(Math.ceil(length / pattern.length)).slice(0, length);

interface Full extends PartPlan {
  chords: string;
}

class Arranger {
  private readonly plan: SongPlan;
  private readonly band: Band;
  private readonly bar: number;
  private readonly refrain: Full | undefined;
  /** The first chord that anybody wrote. */
  private readonly home: string | undefined;

  constructor(plan: SongPlan) {
    this.plan = plan;
    this.band = bandOf(plan.style);
    this.bar = this.band.bar ?? 16;
    const first = Object.values(plan.parts).find(({ chords }) => chords)?.chords;
    this.home = first && wordsOf(first)[0]!.split(',')[0];
    const name = Object.keys(plan.parts).find((part) => mannerOf(part) === 'refrain') ?? Object.keys(plan.parts)[0];
    this.refrain = name === undefined ? undefined : this.partOf(name);
  }

  /** A part with a tune for its words. */
  private partOf(name: string): Full {
    const part = this.written(name);
    if (!part.words || part.melody) return part;
    const isHigh = (part.as ?? mannerOf(name)) === 'refrain';
    // Verses that are alike begin with the same tune, whatever their words.
    const seed = this.plan.title + (this.plan.parts[name]?.like ?? name);
    return { ...part, melody: singable(part.words, part.chords, { seed, home: this.home, isHigh, bar: this.bar }) };
  }

  /** What a part is, with all that it takes over; those that nobody wrote come out of the refrain. */
  private written(name: string): Full {
    const own = this.plan.parts[name];
    const { like, ...said } = own ?? {};
    const base = like ? this.written(like) : own?.chords ? undefined : this.refrain;
    if (!base && !said.chords) throw new Error(`${this.plan.title}: ${name} has no chords`);
    if (own && (like || own.chords)) return { ...base, ...said, chords: said.chords ?? base!.chords };
    const bars = wordsOf(base!.chords);
    const chords = mannerOf(name) === 'solo' ? bars : bars.slice(0, 4);
    return { ...said, chords: chords.join(' '), melody: '', words: '' };
  }

  section(name: string, next: Manner | undefined, round: number, isLast: boolean): Section {
    const part = this.partOf(name);
    const manner = part.as ?? mannerOf(name);
    const { band, bar } = this;
    const bars = wordsOf(part.chords);
    const length = bars.length * bar;
    const layers: Record<Manner, Layer> = {
      intro: { ...band.quiet, ...pick(band.verse, isDrum) },
      verse: band.verse,
      refrain: band.refrain,
      bridge: band.quiet,
      solo: band.refrain,
      ending: band.refrain,
    };
    const patterns = Object.entries(layers[manner]).map(([player, pattern]) => [player, spread(pattern, length)]);
    const plays: Record<string, string> = Object.fromEntries(patterns);
    if (isLast) Object.assign(plays, { shaker: spread('xoxoxoxoxoxoxoxo', length) });
    if (manner === 'refrain' || manner === 'solo' || manner === 'ending')
      plays.crash = 'X'.padEnd(Math.min(length, bar * 8), '.');
    if (bars.length >= 4 && next && next !== manner) this.fill(plays, length, round);
    if (!part.words) this.lead(plays, manner, length);
    else if (part.melody) plays[`${band.answers}, answering`] = this.answer(part.melody, length);
    for (const [player, pattern] of Object.entries(part.plays ?? {})) {
      if (pattern) plays[player] = pattern;
      else delete plays[player];
    }
    return { chords: part.chords, level: part.level ?? levels[manner], ...plays };
  }

  vocals(name: string, isLast: boolean): VocalPart[] {
    const { singer, melody, words, vocals = [] } = this.partOf(name);
    if (!singer || !melody || !words) return [...vocals];
    const own = { singer, melody, words: words.replaceAll('\u0301', '') };
    const hasChoir = isLast && singer !== 'all' && !vocals.some((part) => part.singer === 'all');
    return hasChoir ? [own, ...vocals, { ...own, singer: 'all' }] : [own, ...vocals];
  }

  /** The last bar belongs to the drums. */
  private fill(plays: Record<string, string>, length: number, round: number): void {
    const { fills } = this.band;
    for (const [drum, pattern] of Object.entries(fills[round % fills.length] ?? {})) {
      const before = plays[drum] ?? '.'.repeat(length);
      plays[drum] = before.slice(0, length - this.bar) + spread(pattern, this.bar);
    }
  }

  /** Where nobody sings, the refrain's tune is played. */
  private lead(plays: Record<string, string>, manner: Manner, length: number): void {
    const tune = this.refrain?.melody;
    if (tune && manner !== 'bridge' && manner !== 'verse')
      plays[`${this.band.lead}, leading`] = cut(this.fromFirstBar(tune), length);
  }

  /** Players come in with the section, whatever the singer begins before it. */
  private fromFirstBar(melody: string): string {
    return upbeatOf(melody, this.bar) > 0 ? melody.slice(melody.indexOf('|') + 1) : melody;
  }

  /** Three notes downwards or upwards wherever the singer takes breath for half a bar. */
  private answer(melody: string, length: number): string {
    const signs = Array<string>(length).fill('.');
    let busy = 0;
    let count = 0;
    const reply = (from: number, to: number) => {
      if (to - from < 6) return;
      const notes = count++ % 2 === 0 ? '5.4.3-' : '3.4.5-';
      const start = from + ((4 - (from % 4)) % 4);
      if (start + 6 <= to) [...notes].forEach((sign, at) => void (signs[start + at] = sign));
    };
    for (const { at, length: held, keys } of readMelody(this.fromFirstBar(melody))) {
      if (keys.length === 0) continue;
      reply(busy, at);
      busy = at + held;
    }
    reply(busy, length);
    return signs.join('');
  }

  /** One bar in which everybody holds the last chord. */
  close(): Section {
    const held = 'x'.padEnd(this.bar, '-');
    const players = Object.keys(this.band.refrain).filter((player) => !isDrum(player));
    return {
      chords: this.home ?? 'C',
      ...Object.fromEntries(
        players.map((player) => [player, /bass|upright|tuba|acid/i.test(player) ? held.replace('x', 'r') : held]),
      ),
      crash: 'X'.padEnd(this.bar, '.'),
      kick: 'X'.padEnd(this.bar, '.'),
    };
  }
}

const pick = (layer: Layer, isWanted: (player: string) => boolean): Layer =>
  Object.fromEntries(Object.entries(layer).filter(([player]) => isWanted(player)));

/** The beginning of a melody, as long as so many sixteenths. */
function cut(melody: string, length: number): string {
  const bars = melody.split('|');
  const kept: string[] = [];
  for (const bar of bars) {
    const at = readMelody(kept.join('|')).reduce((sum, note) => sum + note.length, 0);
    if (at >= length) break;
    kept.push(bar);
  }
  return kept.join('|');
}

/** Writes the whole song out: a film plays it, and takes its cuts, beat and mouths from it. */
export function arrange(plan: SongPlan): Score {
  const { title, style, singers = {}, offset = 0.1 } = plan;
  const band = bandOf(style);
  const arranger = new Arranger(plan);
  const names = plan.form.trim().split(/\s+/);
  const manner = (name: string | undefined) => name && (plan.parts[name]?.as ?? mannerOf(name));
  const refrains = names.filter((name) => manner(name) === 'refrain');
  const last = refrains.length > 1 ? names.lastIndexOf(refrains.at(-1)!) : -1;
  const sections: Record<string, Section> = {};
  const vocals: Record<string, VocalPart[]> = {};
  const form = names.map((name, index) => {
    const isLast = index === last;
    const key = isLast ? `${name}!` : name;
    sections[key] ??= arranger.section(
      name,
      (manner(names[index + 1]) || undefined) as Manner | undefined,
      index,
      isLast,
    );
    vocals[key] ??= arranger.vocals(name, isLast);
    return key;
  });
  sections.close = arranger.close();
  form.push('close');
  const bpm = plan.bpm ?? band.bpm;
  const bars = form.reduce((sum, name) => sum + wordsOf(sections[name]!.chords).length, 0);
  const players = { ...guests, ...band.players, ...plan.players };
  return {
    offset,
    duration: offset + (bars * (band.bar ?? 16) * 15) / bpm + 1.5,
    singers: { ...singers, ...(last >= 0 && !singers.all && { all: { size: 1.04, level: 0.6 } }) },
    vocals,
    song: {
      title,
      bpm,
      ...(band.bar && { bar: band.bar }),
      ...(band.swing && { swing: band.swing }),
      ...(band.swing16 && { swing16: band.swing16 }),
      level: 0.62,
      players: { ...players, ...doubles(band, players) },
      sections,
      form: form.join(' '),
    },
  };
}

/** One who leads or answers stands beside his own part in the band. */
function doubles({ lead, answers }: Band, players: Band['players'] = {}): NonNullable<Band['players']> {
  const like = (name: string) => players[name] ?? (name as never);
  return { [`${lead}, leading`]: like(lead), [`${answers}, answering`]: like(answers) };
}
