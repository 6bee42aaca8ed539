import { Beats } from '#kits/games/beats.ts';
import { choose } from '../battle/ai.ts';
import { act, begin, canRetreat, canShoot, isDeploying, place, queue, ransomPrice, result } from '../battle/battle.ts';
import { fits, occupancy, type Reach, reach, type Spot, spots } from '../battle/field.ts';
import { forecast } from '../battle/harm.ts';
import { BT, cellOf } from '../battle/hex.ts';
import {
  canAlarm,
  canCharm,
  canOrder,
  charmTargets,
  dragTargets,
  mirror,
  mirrorOkay,
  plant,
  plantOkay,
} from '../battle/powers.ts';
import { tendList } from '../battle/siege.ts';
import { areaCells, castBlock, castOptions, concealed } from '../battle/spells.ts';
import { alive, canStrike, cellsAt, isMachine, unitOf } from '../battle/stacks.ts';
import type { Battle, BattleAction, BattleEvent, BattleResult, BattleStack, OrderKind } from '../rules/types.ts';
import { soundOf } from '../sound/sounds.ts';
import { SPELLS } from '../tables/spells.ts';
import { cellAt, center } from '../view/battle-art.ts';
import { drawEffect, type Effect, type Running, shotEffect, spellEffects } from '../view/effects.ts';
import type { Move } from '../view/figures.ts';
import { INK, type Surface } from '../view/surface.ts';
import { BattlePainter } from './battle-painter.ts';
import { noteOf, orderAbout, orderName } from './battle-words.ts';
import { BookView } from './book-view.ts';
import type { Shell } from './shell.ts';
import { drawTip, Regions, Toasts, type View } from './views.ts';

/** What the screen must know of a battle that somebody else has set up. */
export interface BattleShow {
  B: Battle;
  name: string;
  /** The side of the human at the screen. */
  player: 0 | 1;
  /** Sides that people play; both in a duel on one screen. */
  humans?: readonly number[];
  /** Indices of the players' colours. */
  colors?: readonly [number, number];
  /** Called when the outcome has been read. */
  done(outcome: BattleResult, battle: Battle): void;
  /** Fights the same battle once more. */
  replay?(): void;
  /** Lessons: a text appears as soon as its moment has come. */
  hints?: readonly { when(battle: Battle): boolean; text: string }[];
  /** What the chronicle says of the end. */
  tale?(outcome: BattleResult): string;
  /** When it is not won by beating everybody. */
  goal?: { text: string; isMet(outcome: BattleResult): boolean };
}

export interface Vis {
  x: number;
  y: number;
  /** The lunge of a blow. */
  dx: number;
  flash: number;
  count: number;
  alpha: number;
  move: Move;
  frame: number;
  /** Looks back while it walks home. */
  turned: boolean;
}
interface Beat {
  kind: 'beat';
  e: BattleEvent;
  t: number;
  dur: number;
  pts?: [number, number][];
  /** Deeds at a moment of the beat. */
  deeds: { at: number; act: () => void }[];
}
interface Float {
  id: number;
  text: string;
  color: string;
  t: number;
  dur: number;
}

type Mode = 'order' | 'spell' | 'skill' | 'alarm' | 'plant' | 'mirror';

export class BattleView implements View {
  readonly isPlay = true;
  readonly theme: string;
  readonly ui: Shell;
  readonly show: BattleShow;
  readonly B: Battle;
  player: 0 | 1;
  vis: Vis[] = [];
  private readonly beats = new Beats<Beat>({
    beat: {
      seconds: (beat) => {
        this.start(beat);
        return beat.dur;
      },
      show: (beat, share) => {
        const before = beat.t;
        beat.t = share * beat.dur;
        this.animate(beat, before);
      },
      end: (beat) => this.finish(beat),
    },
  });
  floats: Float[] = [];
  effects: Running[] = [];
  banner: { text: string; t: number; dur: number; color: string } | null = null;
  log: string[] = [];
  mode: Mode = 'order';
  spell: string | null = null;
  spellFirst: number | null = null;
  deploying: boolean;
  picked: BattleStack | null = null;
  quicked = false;
  ask: 'flee' | 'ransom' | 'order' | null = null;
  hotAsk: string | null = null;
  /** The stack whose window is open. */
  info: BattleStack | null = null;
  outcome: BattleResult | null = null;
  hint: string | null = null;
  time = 0;
  readonly regions = new Regions();
  readonly toasts = new Toasts();
  readonly mouse = { x: 400, y: 300, cell: null as [number, number] | null, shift: false };
  private readonly painter: BattlePainter;
  private readonly shownHints = new Set<number>();
  private thinking = 0;
  private ways: { key: string; reach: Reach } | null = null;

  constructor(ui: Shell, show: BattleShow) {
    this.ui = ui;
    this.show = show;
    this.B = show.B;
    this.player = show.player;
    this.theme = this.B.siege ? 'siege' : 'field';
    this.painter = new BattlePainter(this);
    this.sync();
    ui.figures.prepare(this.B.stacks.map(({ unit }) => unit));
    this.deploying = isDeploying(this.B, this.player);
    if (this.deploying)
      this.mode = (this.side.plantLeft ?? 0) > 0 ? 'plant' : (this.side.mirrorLeft ?? 0) > 0 ? 'mirror' : 'order';
    else this.startFight();
    this.checkHints();
  }

  get side() {
    return this.B.sides[this.player];
  }
  get humans(): readonly number[] {
    return this.show.humans ?? [this.player];
  }
  get help(): readonly string[] {
    return [
      'Щелчок по земле: идти. По врагу: ударить, с той стороны, где курсор.',
      'Стрелок стреляет сам; с клавишей Shift идёт врукопашную.',
      'Правая кнопка по отряду: всё о нём.',
      'Полоса сверху показывает, кто ходит дальше.',
      'W ждать · D оборона · S умение · A набат · O приказ · C чары · Q быстрый бой',
      'Стрелки и Enter: то же самое без мыши. Пробел: скорость. Escape: отмена, потом меню.',
    ];
  }

  // ── The fight goes on ──

  private startFight(): void {
    this.deploying = false;
    this.mode = 'order';
    this.picked = null;
    this.take(begin(this.B));
  }

  /** Events of the rules become beats. */
  private take(events: readonly BattleEvent[]): void {
    for (const e of events) this.beats.add({ kind: 'beat', e, t: 0, dur: 0, deeds: [] });
  }

  update(dt: number): void {
    this.time += dt;
    for (const one of this.floats) one.t += dt;
    this.floats = this.floats.filter(({ t, dur }) => t < dur);
    if (this.banner && (this.banner.t += dt) >= this.banner.dur) this.banner = null;
    this.toasts.update(dt);
    const budgeted = dt * this.ui.speed;
    for (const effect of this.effects) effect.t += budgeted;
    this.effects = this.effects.filter(({ t, seconds }) => t < seconds);
    this.ui.figures.paint(this.isIdle ? 4 : 2);
    if (this.hint) return;
    this.beats.run(budgeted);
    if (this.isIdle) this.idle(dt);
  }

  /** Nothing is on show: whoever has the turn may act. */
  get isIdle(): boolean {
    return this.beats.isIdle;
  }

  /** What happens when nothing moves: the end is told, lessons are given, the computer thinks. */
  private idle(dt: number): void {
    const { B } = this;
    if (this.deploying || this.outcome || this.info || this.ask) return;
    if (B.winner !== -1) {
      this.tell();
      return;
    }
    if (this.checkHints()) return;
    const active = B.stacks[B.active];
    if (!active) return;
    if (this.humans.includes(active.side)) this.player = active.side;
    if (this.mine()) return;
    this.thinking += dt * this.ui.speed;
    if (this.thinking < 0.22) return;
    this.thinking = 0;
    this.act(choose(B));
  }

  private checkHints(): boolean {
    const at = (this.show.hints ?? []).findIndex((hint, index) => !this.shownHints.has(index) && hint.when(this.B));
    if (at < 0) return false;
    this.shownHints.add(at);
    this.hint = this.show.hints![at]!.text;
    return true;
  }

  private tell(): void {
    this.outcome = result(this.B);
    this.ui.sfx(this.hasWon ? 'victory' : 'defeat');
  }
  get hasWon(): boolean {
    const { goal } = this.show;
    if (goal && this.outcome) return goal.isMet(this.outcome);
    return this.B.winner === this.player || (this.humans.length > 1 && this.B.winner !== -1);
  }

  act(action: BattleAction): void {
    try {
      this.take(act(this.B, action));
    } catch {
      this.ui.sfx('refuse');
      this.toasts.add('Так нельзя', INK.bad);
    }
    this.mode = 'order';
    this.spell = null;
    this.spellFirst = null;
  }

  /** The acting stack when it waits for the player; machines obey only those who know them. */
  mine(): BattleStack | null {
    const stack = this.B.stacks[this.B.active];
    if (!stack || !this.humans.includes(stack.side) || this.B.winner !== -1 || this.deploying) return null;
    const isAlone = isMachine(stack) && (this.B.sides[stack.side].hero?.machines ?? 0) === 0;
    return isAlone ? null : stack;
  }

  // ── Beats ──

  at(stack: BattleStack, column: number, row: number): [number, number] {
    const places = cellsAt(stack, column, row).map(([c, r]) => center(c, r));
    if (places.length === 0) return stack.side === 0 ? [8, 330] : [792, 330];
    return [places.reduce((sum, [x]) => sum + x, 0) / places.length, places[0]![1]];
  }

  /** Makes all pictures anew from the model. */
  sync(): void {
    this.vis = this.B.stacks.map((stack) => {
      const [x, y] = this.at(stack, stack.c, stack.r);
      return {
        x,
        y,
        dx: 0,
        flash: 0,
        count: stack.count,
        alpha: stack.count > 0 ? 1 : 0,
        move: 'stand',
        frame: 0,
        turned: false,
      };
    });
  }

  private visOf(id: number): Vis {
    while (this.vis.length < this.B.stacks.length) {
      const stack = this.B.stacks[this.vis.length]!;
      const [x, y] = this.at(stack, stack.c, stack.r);
      this.vis.push({ x, y, dx: 0, flash: 0, count: stack.count, alpha: 0, move: 'stand', frame: 0, turned: false });
    }
    return this.vis[id]!;
  }

  private effect(effect: Effect, from: readonly [number, number], to: readonly [number, number], delay = 0): void {
    this.effects.push({ ...effect, t: -delay, from, to, seed: Math.floor(this.time * 977) + this.effects.length * 31 });
  }

  private say(id: number, name: Parameters<Shell['sfx']>[0], level = 1): void {
    const { x } = this.visOf(id);
    this.ui.sfx(name, level, (x - 400) / 500);
  }

  /** How long each kind of event takes, and what happens in it. */
  private start(beat: Beat): void {
    const { e } = beat;
    const line = noteOf(this.B, e);
    if (line) this.write(line);
    if (e.t === 'move') {
      this.startMove(beat, e);
      return;
    }
    if (e.t === 'hit') {
      this.startHit(beat, e);
      return;
    }
    if (e.t === 'death') {
      const { unit } = this.B.stacks[e.id]!;
      beat.dur = 0.5;
      this.say(e.id, soundOf(unit, 'dies'));
    } else if (e.t === 'heal') {
      beat.dur = 0.35;
      this.say(e.id, 'heal', 0.7);
      const { x, y } = this.visOf(e.id);
      this.effect({ kind: 'rise', colour: '#90f0a0', seconds: 0.5 }, [x, y], [x, y]);
    } else if (e.t === 'cast') this.startCast(beat, e);
    else if (e.t === 'summon') {
      beat.dur = 0.45;
      const [x, y] = center(e.c, e.r);
      this.effect({ kind: 'swirl', colour: '#c0b8ff', seconds: 0.5 }, [x, y], [x, y]);
      this.ui.sfx('raise', 0.7);
    } else if (e.t === 'order') {
      beat.dur = 0.9;
      this.banner = { text: orderName(e.order), t: 0, dur: 1.1, color: INK.gold };
      this.ui.sfx('order');
      this.effect({ kind: 'flash', colour: '#ffe080', seconds: 0.5 }, [0, 0], [0, 0]);
    } else if (e.t === 'trait') this.startTrait(beat, e);
    else if (e.t === 'fx') beat.dur = 0.08;
    else if (e.t === 'wall') {
      beat.dur = 0.8;
      const piece = this.B.siege!.pieces[e.piece]!;
      const [x, y] = center(this.B.siege!.col, piece.rows[piece.rows.length >> 1]!);
      this.effect({ kind: 'lob', colour: '#c0bcb4', seconds: 0.45, size: 1.6 }, [16, 330], [x, y]);
      this.effect({ kind: 'burst', colour: '#a89c84', seconds: 0.5, size: 1.3 }, [x, y], [x, y], 0.45);
      this.ui.sfx('stone');
      beat.deeds.push({ at: 0.55, act: () => this.ui.sfx('wallhit') });
    } else if (e.t === 'round') {
      beat.dur = 0.35;
      this.banner = { text: `Раунд ${e.round}`, t: 0, dur: 0.9, color: INK.text };
      if (this.B.deck && e.round === BT.deckPlanks) this.ui.sfx('planks');
    } else if (e.t === 'turn') {
      if (this.humans.includes(this.B.stacks[e.id]!.side)) this.ui.sfx('turn', 0.6);
    } else if (e.t === 'fled') {
      beat.dur = 0.9;
      this.ui.sfx(e.kind === 'ransom' ? 'ransom' : 'flee');
    } else if (e.t === 'swap') beat.dur = 0.3;
    else if (e.t === 'wild') {
      beat.dur = 0.4;
      this.float(e.id, e.betray ? 'Измена!' : 'Ярость!', INK.bad);
    }
  }

  private startMove(beat: Beat, e: Extract<BattleEvent, { t: 'move' }>): void {
    const stack = this.B.stacks[e.id]!;
    beat.pts = e.path.map(([c, r]) => this.at(stack, c, r));
    const first = beat.pts[0]!;
    const last = beat.pts.at(-1)!;
    const far = Math.hypot(last[0] - first[0], last[1] - first[1]) / 50;
    beat.dur = e.slide ? 0.22 : e.fly ? 0.2 + far * 0.075 : Math.max(0.16, (beat.pts.length - 1) * 0.13);
    this.say(e.id, e.slide ? 'rampush' : soundOf(stack.unit, 'goes'), 0.6);
  }

  private startHit(beat: Beat, e: Extract<BattleEvent, { t: 'hit' }>): void {
    const target = this.B.stacks[e.to]!;
    const to = this.visOf(e.to);
    const goal = [to.x, to.y - 20] as const;
    let blow = 0.05;
    if (e.by >= 0 && e.kind !== 'splash' && e.kind !== 'through') {
      const by = this.visOf(e.by);
      const { unit, side } = this.B.stacks[e.by]!;
      if (e.kind === 'shot') {
        const shot = shotEffect(unit);
        const from = [by.x + (side === 0 ? 16 : -16), by.y - 30] as const;
        blow = 0.2 + shot.seconds;
        this.effect(shot, from, goal, 0.2);
        beat.deeds.push({ at: 0.18, act: () => this.say(e.by, soundOf(unit, 'shoot')) });
      } else {
        blow = 0.26;
        beat.deeds.push({ at: 0.2, act: () => this.say(e.by, soundOf(unit, 'strike')) });
      }
    } else if (e.kind === 'tower') {
      blow = 0.3;
      this.effect({ kind: 'bolt', colour: '#d8b070', seconds: 0.28, size: 0.6 }, [center(10, 0)[0], 110], goal);
      this.ui.sfx('tower');
    } else if (e.kind === 'fire' || e.kind === 'heat') {
      this.effect({ kind: 'burst', colour: '#ff8a28', second: '#fff0a0', seconds: 0.4, size: 0.8 }, goal, goal);
      this.ui.sfx('heat', 0.7);
    } else if (e.kind === 'mirror')
      this.effect({ kind: 'lightning', colour: '#c0a0ff', seconds: 0.35 }, [400, 60], goal);
    beat.dur = blow + (e.kind === 'splash' || e.kind === 'through' ? 0.1 : 0.26);
    beat.deeds.push({
      at: blow,
      act: () => {
        to.flash = 1;
        if (e.kind === 'melee' || e.kind === 'back' || e.kind === 'support')
          this.effect({ kind: 'slash', colour: '#ffffff', seconds: 0.2 }, goal, [to.x, to.y - 8]);
        if (e.luck > 0) this.ui.sfx('lucky', 0.8);
        this.say(e.to, soundOf(target.unit, 'hurt'), 0.8);
      },
    });
  }

  private startCast(beat: Beat, e: Extract<BattleEvent, { t: 'cast' }>): void {
    const spell = SPELLS[e.spell]!;
    const target = e.target === undefined ? undefined : this.visOf(e.target);
    const goals: [number, number][] =
      e.c !== undefined
        ? [center(e.c, e.r!)]
        : target
          ? [[target.x, target.y]]
          : alive(this.B)
              .filter((stack) => (stack.side === e.side) === (spell.aim === 'owns') && !isMachine(stack))
              .map((stack) => this.at(stack, stack.c, stack.r));
    const from =
      e.by === undefined
        ? ([e.side === 0 ? 30 : 770, 130] as const)
        : ([this.visOf(e.by).x, this.visOf(e.by).y - 30] as const);
    let delay = 0;
    for (const part of spellEffects[e.spell] ?? []) {
      for (const goal of part.kind === 'flash' ? goals.slice(0, 1) : goals) this.effect(part, from, goal, delay);
      delay += part.seconds * 0.75;
    }
    beat.dur = delay + 0.1;
    this.banner = { text: spell.name, t: 0, dur: 0.9, color: INK.magic };
    this.ui.sfx(e.spell as Parameters<Shell['sfx']>[0]);
  }

  private startTrait(beat: Beat, e: Extract<BattleEvent, { t: 'trait' }>): void {
    beat.dur = 0.3;
    const isGood = ![
      'Робеют',
      'Спят',
      'Не видят',
      'В страхе',
      'Не сойти с места',
      'Ничего не видит',
      'Перегрев',
      'Повинуется',
    ].includes(e.name);
    this.float(e.id, e.name, isGood ? INK.gold : '#c8b8ff');
    const sounds: Readonly<Record<string, Parameters<Shell['sfx']>[0]>> = {
      Воодушевлены: 'cheerful',
      Робеют: 'afraid',
      'В страхе': 'afraid',
      Набат: 'alarm',
      Аркан: 'lassoed',
      Язык: 'lassoed',
      'Радостная песнь': 'song',
      Перегрев: 'heat',
      Отражение: 'mirror',
    };
    if (sounds[e.name]) this.say(e.id, sounds[e.name]!, 0.7);
  }

  private animate(beat: Beat, before: number): void {
    const { e, t, dur, pts } = beat;
    const share = dur > 0 ? t / dur : 1;
    for (const { at, act: deed } of beat.deeds) if (at >= before && at < t) deed();
    if (e.t === 'move' && pts) {
      const vis = this.visOf(e.id);
      const along = share * (pts.length - 1);
      const [from, to] = [pts[Math.floor(along)]!, pts[Math.min(pts.length - 1, Math.floor(along) + 1)]!];
      const part = along - Math.floor(along);
      vis.x = from[0] + (to[0] - from[0]) * part;
      vis.y = from[1] + (to[1] - from[1]) * part - (e.fly ? Math.sin(share * Math.PI) * 34 : 0);
      vis.move = e.slide ? 'hit' : 'walk';
      vis.frame = Math.floor(t * 11) % 4;
      const isLeft = pts.at(-1)![0] < pts[0]![0] - 4;
      vis.turned =
        !e.slide && isLeft === (this.B.stacks[e.id]!.side === 0) && Math.abs(pts.at(-1)![0] - pts[0]![0]) > 4;
    }
    if (e.t === 'hit') {
      const to = this.visOf(e.to);
      to.flash = Math.max(0, to.flash - 0.12);
      if (to.flash > 0) to.move = 'hit';
      if (e.by < 0 || e.kind === 'splash' || e.kind === 'through') return;
      const by = this.visOf(e.by);
      const isShot = e.kind === 'shot';
      by.move = isShot ? 'shoot' : 'strike';
      by.frame = isShot ? Math.min(2, Math.floor(t / 0.12)) : Math.min(3, Math.floor(t / 0.13));
      by.turned = to.x < by.x - 2 === (this.B.stacks[e.by]!.side === 0);
      by.dx = isShot ? 0 : Math.sin(Math.min(1, t / 0.5) * Math.PI) * 12 * Math.sign(to.x - by.x || 1);
    }
    if (e.t === 'death') {
      const vis = this.visOf(e.id);
      vis.move = 'fall';
      vis.frame = Math.min(2, Math.floor(share * 4));
      vis.alpha = share < 0.6 ? 1 : (1 - share) / 0.4;
    }
  }

  /** What an event leaves behind, whether or not it was watched. */
  finish(beat: Beat): void {
    const { e, pts } = beat;
    if (e.t === 'move') {
      const vis = this.visOf(e.id);
      const end = pts?.at(-1) ?? this.at(this.B.stacks[e.id]!, ...e.path.at(-1)!);
      Object.assign(vis, { x: end[0], y: end[1], move: 'stand', frame: 0, turned: false });
    } else if (e.t === 'hit') {
      const to = this.visOf(e.to);
      if (e.by >= 0) Object.assign(this.visOf(e.by), { dx: 0, move: 'stand', frame: 0, turned: false });
      Object.assign(to, { flash: 0, count: e.left, move: 'stand', frame: 0 });
      const text = e.kills > 0 ? `\u2212${e.kills} (${e.dmg})` : `\u2212${e.dmg}`;
      this.float(e.to, text, e.luck > 0 ? '#ffe060' : '#ff9a8a');
    } else if (e.t === 'death') Object.assign(this.visOf(e.id), { alpha: 0, count: 0, move: 'stand' });
    else if (e.t === 'heal') {
      const vis = this.visOf(e.id);
      vis.count = e.left;
      this.float(e.id, e.raised > 0 ? `+${e.raised}` : `+${e.n}`, INK.good);
    } else if (e.t === 'summon' || e.t === 'swap') this.sync();
    else if (e.t === 'order' && e.order === 'kurgan' && e.id !== undefined) {
      const [x, y] = this.at(this.B.stacks[e.id]!, e.c!, e.r!);
      Object.assign(this.visOf(e.id), { x, y, count: e.count, alpha: 1, move: 'stand', frame: 0 });
    } else if (e.t === 'fled') this.sync();
  }

  float(id: number, text: string, color: string): void {
    this.floats.push({ id, text, color, t: 0, dur: 1.1 });
  }

  private write(line: string): void {
    this.log.push(line);
    if (this.log.length > 200) this.log.shift();
  }

  // ── Orders of the player ──

  enabled(id: string): boolean {
    const { B } = this;
    const stack = this.mine();
    if (id === 'quick') return B.winner === -1;
    if (!['wait', 'defend', 'skill', 'alarm', 'order', 'cast', 'flee', 'ransom'].includes(id)) return true;
    if (!stack) return false;
    const side = B.sides[stack.side];
    if (id === 'wait') return !stack.waited;
    if (id === 'skill') return this.skill(stack) !== null;
    if (id === 'alarm') {
      const { drag, saddle } = unitOf(stack);
      return canAlarm(stack) || Boolean(drag && saddle && stack.shots > 0);
    }
    if (id === 'order') return this.orders().length > 0;
    if (id === 'cast') return (side.hero?.spells?.length ?? 0) > 0;
    if (id === 'flee' || id === 'ransom') return canRetreat(B, stack.side, id);
    return true;
  }

  private orders(): OrderKind[] {
    return (['warcry', 'high', 'flood'] as const).filter((kind) => canOrder(this.B, kind));
  }

  /** The special skill of a stack, with those whom it reaches. */
  skill(
    stack: BattleStack,
  ): { type: 'charm' | 'skill' | 'tend' | 'hurl'; label: string; targets: BattleStack[] } | null {
    const { machine, saddle } = unitOf(stack);
    if (machine === 'tent') return { type: 'tend', label: 'Лечить', targets: tendList(this.B, stack) };
    if (machine === 'catapult') return { type: 'hurl', label: 'Метнуть', targets: [] };
    if (canCharm(stack)) return { type: 'charm', label: 'Чаровать', targets: charmTargets(this.B, stack) };
    const pulled = saddle ? [] : dragTargets(this.B, stack);
    return pulled.length > 0 ? { type: 'skill', label: 'Схватить', targets: pulled } : null;
  }

  press(id: string): void {
    if (!this.enabled(id) || this.ask || this.outcome) return;
    if (id === 'quick') {
      this.quick();
      return;
    }
    if (id === 'speed') {
      this.ui.nextSpeed();
      return;
    }
    if (id === 'menu') {
      this.ui.openMenu();
      return;
    }
    const stack = this.mine();
    if (!stack || !this.isIdle) return;
    if (id === 'wait' || id === 'defend') {
      this.ui.sfx(id);
      this.act({ type: id });
    } else if (id === 'cast') this.openBook();
    else if (id === 'flee' || id === 'ransom') this.ask = id;
    else if (id === 'order') {
      const [only, ...more] = this.orders();
      if (more.length > 0) this.ask = 'order';
      else if (only) this.act({ type: 'order', order: only });
    } else if (id === 'alarm') {
      if (canAlarm(stack)) this.act({ type: 'alarm' });
      else this.mode = this.mode === 'alarm' ? 'order' : 'alarm';
    } else if (id === 'skill') this.mode = this.mode === 'skill' ? 'order' : 'skill';
  }

  openBook(): void {
    const hero = this.side.hero;
    if (!hero) return;
    this.ui.show(
      new BookView(this.ui, this, {
        hero,
        board: this.B,
        known: hero.spells ?? [],
        block: (id) => castBlock(this.B, id, this.player),
        pick: (id) => this.chosen(id),
      }),
    );
  }

  private chosen(id: string): void {
    this.ui.show(this);
    const { aim } = SPELLS[id]!;
    if (aim === 'none' || aim === 'foes' || aim === 'owns') {
      this.castNow({ type: 'cast', spell: id });
      return;
    }
    this.mode = 'spell';
    this.spell = id;
    this.spellFirst = null;
  }

  private castNow(action: Extract<BattleAction, { type: 'cast' }>): void {
    this.act(action);
  }

  quick(): void {
    const { B } = this;
    if (B.winner !== -1) return;
    if (this.deploying) {
      this.deploying = false;
      begin(B);
    }
    this.quicked = true;
    this.beats.drop();
    this.floats = [];
    this.effects = [];
    this.hint = null;
    const foe = this.player === 0 ? 1 : 0;
    if (!B.stacks.some(({ count, side }) => count > 0 && side === foe)) {
      B.winner = this.player;
      B.active = -1;
    }
    while (B.winner === -1 && B.round <= BT.lastRound) {
      for (const e of act(B, choose(B))) {
        const line = noteOf(B, e);
        if (line) this.write(line);
      }
    }
    this.write(
      B.winner === -1 ? 'Быстрый бой: за двести раундов никто не победил.' : 'Быстрый бой: ИИ довёл бой до конца.',
    );
    this.sync();
    if (B.winner === -1) this.outcome = result(B);
  }

  /** The key for those who only want to see what comes next. */
  winNow(): void {
    const { B } = this;
    if (B.winner !== -1) return;
    if (this.deploying) {
      this.deploying = false;
      begin(B);
    }
    for (const stack of B.stacks) if (stack.side !== this.player) stack.count = stack.hp = 0;
    B.winner = this.player;
    B.active = -1;
    this.beats.drop();
    this.hint = null;
    this.sync();
  }

  // ── Before the fight ──

  deployCell(column: number, row: number): boolean {
    const { picked, B } = this;
    if (!picked) return false;
    const band = this.side.hero?.tactics ?? 0;
    const isInBand = cellsAt(picked, column, row).every(([c]) => (picked.side === 0 ? c < band : c >= BT.cols - band));
    return isInBand && fits(occupancy(B, picked), picked, column, row);
  }

  private deploy([c, r]: [number, number], stack: BattleStack | undefined): void {
    const { B, player, side } = this;
    if (this.mode === 'plant') {
      if (!plantOkay(B, player, c, r)) {
        this.ui.sfx('refuse');
        return;
      }
      plant(B, player, c, r);
      this.ui.sfx('plant');
      if (!side.plantLeft) this.mode = 'order';
    } else if (this.mode === 'mirror') {
      if (!mirrorOkay(B, player, stack)) {
        this.ui.sfx('refuse');
        return;
      }
      this.take(mirrorEvents(B, player, stack!.id));
      this.ui.sfx('mirror');
      if (!side.mirrorLeft) this.mode = 'order';
    } else if (this.picked && this.deployCell(c, r)) {
      place(B, this.picked.id, c, r);
      this.picked = null;
      this.sync();
      this.ui.sfx('walk');
    } else if (stack?.side === player && !isMachine(stack) && (side.hero?.tactics ?? 0) > 0)
      this.picked = this.picked === stack ? null : stack;
  }

  // ── The pointer on the field ──

  reachNow(stack: BattleStack): Reach {
    const key = `${stack.id} ${this.B.tick} ${this.B.round} ${stack.c} ${stack.r} ${this.B.temp.length} ${stack.fx.length}`;
    if (this.ways?.key !== key) this.ways = { key, reach: reach(this.B, stack) };
    return this.ways.reach;
  }

  stackUnder(cell: readonly [number, number] | null): BattleStack | undefined {
    return cell
      ? alive(this.B).find((stack) => cellsAt(stack, stack.c, stack.r).some(([c, r]) => c === cell[0] && r === cell[1]))
      : undefined;
  }

  /** Whoever points at somebody's head means him, and not the empty ground behind him. */
  private meant(x: number, y: number): [number, number] | null {
    const cell = cellAt(x, y);
    const isForGround = this.picked !== null || this.mode === 'plant' || this.spellCells.length > 1;
    if (isForGround || this.stackUnder(cell)) return cell;
    const isOn = (stack: BattleStack) => {
      const { x: middle, y: feet } = this.vis[stack.id] ?? { x: 0, y: 0 };
      return Math.abs(x - middle) < (unitOf(stack).wide ? 26 : 13) && y < feet && y > feet - 42;
    };
    const [body] = alive(this.B)
      .filter(isOn)
      .sort((a, b) => b.r - a.r);
    return body ? [body.c, body.r] : cell;
  }

  /** From where the pointer wants to strike: the nearest place to it. */
  spotFor(stack: BattleStack, target: BattleStack): Spot | undefined {
    const { x, y } = this.mouse;
    const far = ({ c, r }: Spot) => {
      const [cx, cy] = this.at(stack, c, r);
      return Math.hypot(cx - x, cy - y);
    };
    return spots(stack, target, this.reachNow(stack)).sort((a, b) => far(a) - far(b))[0];
  }

  /** What a click on a cell would do now. */
  plan(cell: readonly [number, number] | null): { action: BattleAction; spot?: Spot; target?: BattleStack } | null {
    const stack = this.mine();
    if (!stack || !cell) return null;
    const [c, r] = cell;
    const target = this.stackUnder(cell);
    if (this.mode === 'spell') return this.planSpell(c, r, target);
    if (this.mode === 'skill' || this.mode === 'alarm') return this.planSkill(stack, cell, target);
    if (target && target.side !== stack.side) {
      if (canShoot(this.B, stack) && !this.mouse.shift && !concealed(this.B, target, stack.side))
        return { action: { type: 'shoot', target: target.id }, target };
      if (isMachine(stack)) return null;
      const spot = this.spotFor(stack, target);
      return spot ? { action: { type: 'attack', target: target.id, c: spot.c, r: spot.r }, spot, target } : null;
    }
    if (target || isMachine(stack)) return null;
    const ways = this.reachNow(stack);
    // A creature of two cells may also be sent by the place where its back will be.
    const anchors: [number, number][] = unitOf(stack).wide
      ? [
          [c, r],
          [stack.side === 0 ? c + 1 : c - 1, r],
        ]
      : [[c, r]];
    const anchor = anchors.find(([x, y]) => x >= 0 && x < BT.cols && ways.steps[cellOf(x, y)]! > 0);
    return anchor
      ? { action: { type: 'move', c: anchor[0], r: anchor[1] }, spot: { c: anchor[0], r: anchor[1], steps: 1 } }
      : null;
  }

  private planSpell(c: number, r: number, target: BattleStack | undefined): ReturnType<BattleView['plan']> {
    const spell = SPELLS[this.spell!]!;
    const options = castOptions(this.B, spell, this.player);
    if (spell.aim === 'cell' || spell.aim === 'free')
      return options.some((one) => one.c === c && one.r === r)
        ? { action: { type: 'cast', spell: spell.id, c, r } }
        : null;
    if (!target || !options.some((one) => one.target === target.id)) return null;
    if (!spell.swap) return { action: { type: 'cast', spell: spell.id, target: target.id }, target };
    if (this.spellFirst === target.id) return null;
    return {
      action: { type: 'cast', spell: spell.id, target: this.spellFirst ?? target.id, other: target.id },
      target,
    };
  }

  private planSkill(
    stack: BattleStack,
    cell: readonly [number, number],
    target: BattleStack | undefined,
  ): ReturnType<BattleView['plan']> {
    if (this.mode === 'alarm')
      return target && dragTargets(this.B, stack).includes(target)
        ? { action: { type: 'alarm', target: target.id }, target }
        : null;
    const skill = this.skill(stack);
    if (skill?.type === 'hurl') {
      const { siege } = this.B;
      const piece =
        siege && Math.abs(cell[0] - siege.col) <= 1
          ? siege.pieces.findIndex(({ hp, rows }) => hp > 0 && rows.includes(cell[1]))
          : -1;
      return piece >= 0 ? { action: { type: 'hurl', piece } } : null;
    }
    return skill && target && skill.targets.includes(target)
      ? { action: { type: skill.type, target: target.id } as BattleAction, target }
      : null;
  }

  private click(cell: [number, number]): void {
    const plan = this.plan(cell);
    if (!plan) {
      if (this.mine()) this.ui.sfx('refuse', 0.6);
      return;
    }
    const { action } = plan;
    if (action.type === 'cast' && SPELLS[action.spell]!.swap && this.spellFirst === null) {
      this.spellFirst = plan.target!.id;
      return;
    }
    this.act(action);
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const { mouse, ui } = this;
    mouse.x = x;
    mouse.y = y;
    mouse.cell = this.meant(x, y);
    if (this.info) {
      if (type === 'down') this.info = null;
      return;
    }
    const region = this.regions.at(x, y);
    if (region) {
      this.regions.pointer(ui.gfx, type, x, y, button);
      this.hotAsk = this.ask ? this.regions.hot : null;
      return;
    }
    this.regions.hot = null;
    if (this.ask || this.outcome || this.hint) {
      ui.gfx.cursor('arrow');
      return;
    }
    this.setCursor();
    if (type !== 'down' || !mouse.cell) return;
    const stack = this.stackUnder(mouse.cell);
    if (button === 2) {
      if (this.mode !== 'order' && !this.deploying) this.mode = 'order';
      else if (stack) this.info = stack;
      return;
    }
    if (this.deploying) this.deploy(mouse.cell, stack);
    else if (this.isIdle) this.click(mouse.cell);
  }

  private setCursor(): void {
    const { gfx } = this.ui;
    if (this.deploying) {
      gfx.cursor(this.mouse.cell ? 'hand' : 'arrow');
      return;
    }
    if (!this.isIdle || !this.mine()) {
      gfx.cursor('wait');
      return;
    }
    const plan = this.plan(this.mouse.cell);
    if (this.mode === 'spell') {
      gfx.cursor(plan ? 'spell' : 'no');
      return;
    }
    if (!plan) {
      gfx.cursor(this.stackUnder(this.mouse.cell) ? 'info' : this.mouse.cell ? 'no' : 'arrow');
      return;
    }
    gfx.cursor(({ move: 'step', shoot: 'bow', attack: 'sword' } as const)[plan.action.type as 'move'] ?? 'hand');
  }

  /** What an attack would cost both, beside the pointer. */
  tip(): string[] {
    const { B } = this;
    const stack = this.mine();
    const under = this.stackUnder(this.mouse.cell);
    if (!under || this.ask || this.outcome || this.hint) return [];
    const lines = [`${unitOf(under).many}: ${under.count}`];
    const plan = this.isIdle && !this.deploying ? this.plan(this.mouse.cell) : null;
    if (!stack || !plan?.target || (plan.action.type !== 'attack' && plan.action.type !== 'shoot'))
      return [...lines, 'Правая кнопка: подробно'];
    const isShot = plan.action.type === 'shoot';
    const steps = plan.spot?.steps ?? 0;
    const approach = {
      run: steps,
      flown: unitOf(stack).fly ? steps : 0,
      ...(plan.spot && { c: plan.spot.c, r: plan.spot.r }),
    };
    const blow = forecast(B, stack, under, isShot ? 'shot' : 'melee', approach);
    lines.push(
      `Урон ${blow.lowest}–${blow.highest}, погибнет ${blow.kills[0] === blow.kills[1] ? blow.kills[0] : `${blow.kills[0]}–${blow.kills[1]}`}`,
    );
    if (isShot) return lines;
    const answers = !unitOf(stack).quiet && canStrike(under) && (unitOf(under).backs || under.struckBack !== B.round);
    if (!answers) return [...lines, 'Ответа не будет'];
    const back = forecast(B, under, stack, 'back');
    return [...lines, `Ответят: урон до ${back.highest}`];
  }

  /** Arrows lead the pointer from cell to cell, Enter clicks there. */
  private aim(code: string): boolean {
    const { mouse } = this;
    const way = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[code];
    if (code === 'Enter' && mouse.cell) {
      if (this.isIdle) this.click(mouse.cell);
      return true;
    }
    if (!way) return false;
    const stack = this.mine();
    const [c, r] = mouse.cell ?? (stack ? [stack.c, stack.r] : [7, 5]);
    const next: [number, number] = [
      Math.max(0, Math.min(BT.cols - 1, c + way[0]!)),
      Math.max(0, Math.min(BT.rows - 1, r + way[1]!)),
    ];
    // A little on the side from which one comes: a blow falls from there.
    const [from, to] = [center(c, r), center(...next)];
    mouse.cell = next;
    mouse.x = to[0] + (from[0] - to[0]) * 0.3;
    mouse.y = to[1] + (from[1] - to[1]) * 0.3;
    return true;
  }

  key(code: string): void {
    if (code === 'ShiftLeft' || code === 'ShiftRight') this.mouse.shift = true;
    if (this.info) {
      this.info = null;
      return;
    }
    if (this.deploying && !this.hint && this.regions.hot === null && code === 'Enter') {
      this.beginFight();
      return;
    }
    if ((this.ask || this.outcome || this.hint || this.deploying) && this.regions.walk(code)) return;
    if (this.hint || this.outcome || this.aim(code)) return;
    const keys: Readonly<Record<string, string>> = {
      KeyW: 'wait',
      KeyD: 'defend',
      KeyS: 'skill',
      KeyA: 'alarm',
      KeyO: 'order',
      KeyC: 'cast',
      KeyB: 'cast',
      KeyQ: 'quick',
      Space: 'speed',
    };
    if (keys[code]) this.press(keys[code]);
  }
  keyUp(code: string): void {
    if (code.startsWith('Shift')) this.mouse.shift = false;
  }

  back(): boolean {
    if (this.info) this.info = null;
    else if (this.ask) this.ask = null;
    else if (this.hint) this.hint = null;
    else if (this.mode !== 'order' && !this.deploying) this.mode = 'order';
    else return false;
    return true;
  }

  // ── Pictures ──

  draw(g: Surface): void {
    this.regions.clear();
    this.painter.draw(g);
    for (const effect of this.effects) if (effect.t >= 0) drawEffect(g.ctx, effect);
    this.painter.drawOver(g);
    if (this.ask) this.drawAsk(g);
    this.toasts.draw(g, 60);
    if (!this.info)
      drawTip(g, this.regions.at(this.mouse.x, this.mouse.y)?.info?.() ?? this.tip(), this.mouse.x, this.mouse.y);
  }

  private askButtons(): [id: string, label: string, act: () => void][] {
    if (this.ask === 'order')
      return this.orders().map((kind) => [
        kind,
        orderName(kind === 'high' ? this.side.hero!.high! : kind),
        () => this.answer({ type: 'order', order: kind }),
      ]);
    const type = this.ask as 'flee' | 'ransom';
    return [
      ['yes', type === 'ransom' ? 'Заплатить' : 'Бежать', () => this.answer({ type })],
      ['no', 'Остаться', () => this.answer(null)],
    ];
  }
  private answer(action: BattleAction | null): void {
    this.ask = null;
    if (action) this.act(action);
  }

  drawAsk(g: Surface): void {
    const { ctx } = g;
    ctx.fillStyle = 'rgba(5,7,15,0.55)';
    ctx.fillRect(0, 0, 800, 600);
    this.regions.clear();
    this.regions.add({ id: 'veil', x: 0, y: 0, w: 800, h: 600 });
    g.panel(220, 190, 360, 150);
    const titles = { flee: 'Бегство', ransom: 'Откуп', order: 'Приказ' } as const;
    g.text(titles[this.ask!], 400, 216, { serif: true, align: 'center', color: INK.gold });
    const later = 'Через день его можно нанять в таверне.';
    const lines =
      this.ask === 'ransom'
        ? [`Герой заплатит ${ransomPrice(this.B, this.player)} золота и уйдёт с войском.`, later]
        : this.ask === 'flee'
          ? ['Войско погибнет, герой уйдёт живым.', later]
          : this.orders().map((kind) => orderAbout(kind === 'high' ? this.side.hero!.high! : kind));
    lines.forEach((line, at) => {
      g.text(line, 400, 246 + at * 16, { align: 'center' });
    });
    const buttons = this.askButtons();
    buttons.forEach(([id, label, press], at) => {
      const x = 400 - buttons.length * 56 + at * 112;
      this.regions.button(g, id, label, [x, 298, 106, 26], press);
    });
  }

  /** The next turns; with the pointer on «Ждать», as they would be after waiting. */
  get turns(): { id: number; round: number }[] {
    const isWaiting = this.regions.hot === 'wait' && this.enabled('wait');
    return queue(this.B, 15, isWaiting ? BT.waitReady : null);
  }

  dismissHint(): void {
    this.hint = null;
  }
  beginFight(): void {
    this.startFight();
  }
  leave(): void {
    this.show.done(this.outcome!, this.B);
  }
  get spellCells(): [number, number][] {
    const { cell } = this.mouse;
    if (this.mode !== 'spell' || !cell) return [];
    const spell = SPELLS[this.spell!]!;
    return spell.aim === 'cell' || (spell.aim === 'free' && spell.area)
      ? areaCells(spell.area, ...cell, this.player)
      : [cell];
  }
}

function mirrorEvents(battle: Battle, side: 0 | 1, id: number): BattleEvent[] {
  const events: BattleEvent[] = [];
  mirror(battle, side, id, events);
  return events;
}
