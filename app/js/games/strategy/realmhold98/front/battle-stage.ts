/*
 * Plays battle events back as a queue of timed beats over a set of stack pictures kept apart from
 * the battle model. An event taken in waits as a beat; when its turn comes its length is worked
 * out, its effects, sounds and log line begin, its poses are updated as time passes, and at the
 * end the pictures settle on the result. The length is only known once a beat is started, so
 * starting has to come before showing. Floating texts, the banner and running effects age on their
 * own clock and can outlast the beat that made them.
 */
import { Beats } from '#kits/games/beats.ts';
import { BT } from '../battle/hex.ts';
import { alive, cellsAt, isMachine } from '../battle/stacks.ts';
import type { Battle, BattleEvent, BattleStack } from '../rules/types.ts';
import { soundOf } from '../sound/sounds.ts';
import { SPELLS } from '../tables/spells.ts';
import { center } from '../view/battle-art.ts';
import { type Effect, type Running, shotEffect, spellEffects } from '../view/effects.ts';
import type { Move } from '../view/figures.ts';
import { INK } from '../view/surface.ts';
import { noteOf, orderName } from './battle-words.ts';
import type { Shell } from './shell.ts';

/**
 * State of one stack's picture. Pictures share their index with the stacks of the battle, so an
 * event's stack id finds both.
 */
export interface Vis {
  x: number;
  y: number;
  /** The lunge of a blow. */
  dx: number;
  flash: number;
  /**
   * The number shown, which changes as beats finish and so can lag behind the count in the model.
   */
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
  /**
   * Seconds into the beat, derived from the share of its length that has passed.
   */
  t: number;
  /**
   * Stays 0 until the beat is started, and also afterwards for an event that sets no length, such
   * as a turn.
   */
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

/** Shows what the rules have decided: one beat after the other, with pictures, texts and sounds. */
export class BattleStage {
  vis: Vis[] = [];
  readonly beats = new Beats<Beat>({
    beat: {
      // Asking for the length also starts the beat. A second call for the same beat would repeat
      // its sounds and log line and add its deeds again.
      seconds: (beat) => {
        this.start(beat);
        return beat.dur;
      },
      show: (beat, share) => {
        // The earlier time is kept so that deeds falling between two updates can be found.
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
  time = 0;
  private readonly ui: Shell;
  private readonly battle: Battle;
  private readonly humans: readonly number[];

  constructor(ui: Shell, battle: Battle, humans: readonly number[]) {
    this.ui = ui;
    this.battle = battle;
    this.humans = humans;
    this.sync();
  }

  /** Events of the rules become beats. */
  take(events: readonly BattleEvent[]): void {
    // Nothing is shown or logged here. Each beat gets its own deeds list, filled when it starts.
    for (const e of events) this.beats.add({ kind: 'beat', e, t: 0, dur: 0, deeds: [] });
  }

  /** Texts age in real time, what moves at the speed that the player has set. */
  age(dt: number): void {
    this.time += dt;
    for (const one of this.floats) one.t += dt;
    this.floats = this.floats.filter(({ t, dur }) => t < dur);
    if (this.banner && (this.banner.t += dt) >= this.banner.dur) this.banner = null;
    // A delayed effect starts with a negative time, so its wait is scaled by the speed as well.
    // With a delay of 0.45 and a length of 0.5 it is dropped after 0.95 seconds at speed 1.
    for (const effect of this.effects) effect.t += dt * this.ui.speed;
    this.effects = this.effects.filter(({ t, seconds }) => t < seconds);
  }

  /** Drops what has not been shown yet. */
  clear(): void {
    this.beats.drop();
    this.floats = [];
    this.effects = [];
  }

  /**
   * Gives the stage point for a stack as if it stood at the given cell: x is the mean over its
   * cells, y that of the first one. Cell centres at x 100 and 144 give 122. A stack without cells
   * is put at the edge of its own side.
   */
  at(stack: BattleStack, column: number, row: number): [number, number] {
    const places = cellsAt(stack, column, row).map(([c, r]) => center(c, r));
    if (places.length === 0) return stack.side === 0 ? [8, 330] : [792, 330];
    return [places.reduce((sum, [x]) => sum + x, 0) / places.length, places[0]![1]];
  }

  /** Makes all pictures anew from the model. */
  sync(): void {
    // Builds new objects, so a picture fetched earlier is no longer part of the list. Stacks with
    // a count of 0 get a picture too, fully transparent, because the indexes must keep matching.
    this.vis = this.battle.stacks.map((stack) => {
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
    // The model can gain stacks before the beat that introduces them has played. Their pictures
    // are added here with alpha 0, so they stay unseen until a finished beat reveals them.
    while (this.vis.length < this.battle.stacks.length) {
      const stack = this.battle.stacks[this.vis.length]!;
      const [x, y] = this.at(stack, stack.c, stack.r);
      this.vis.push({ x, y, dx: 0, flash: 0, count: stack.count, alpha: 0, move: 'stand', frame: 0, turned: false });
    }
    return this.vis[id]!;
  }

  private effect(effect: Effect, from: readonly [number, number], to: readonly [number, number], delay = 0): void {
    // The seed mixes the clock with the number of running effects, so effects started in the same
    // instant still differ. At time 2 with 3 running it is 1954 + 93 = 2047.
    this.effects.push({ ...effect, t: -delay, from, to, seed: Math.floor(this.time * 977) + this.effects.length * 31 });
  }

  private say(id: number, name: Parameters<Shell['sfx']>[0], level = 1): void {
    // The sound is placed by the stack's x: 400 gives 0, 800 gives 0.8 and 0 gives -0.8.
    const { x } = this.visOf(id);
    this.ui.sfx(name, level, (x - 400) / 500);
  }

  /** How long each kind of event takes, and what happens in it. */
  private start(beat: Beat): void {
    const { e } = beat;
    // The log line is written when the beat starts rather than when the event is taken, so the log
    // does not run ahead of the pictures.
    const line = noteOf(this.battle, e);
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
      const { unit } = this.battle.stacks[e.id]!;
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
      const piece = this.battle.siege!.pieces[e.piece]!;
      const [x, y] = center(this.battle.siege!.col, piece.rows[piece.rows.length >> 1]!);
      this.effect({ kind: 'lob', colour: '#c0bcb4', seconds: 0.45, size: 1.6 }, [16, 330], [x, y]);
      // The burst waits 0.45 seconds, the flight time of the stone, so it opens where and when the
      // stone lands.
      this.effect({ kind: 'burst', colour: '#a89c84', seconds: 0.5, size: 1.3 }, [x, y], [x, y], 0.45);
      this.ui.sfx('stone');
      beat.deeds.push({ at: 0.55, act: () => this.ui.sfx('wallhit') });
    } else if (e.t === 'round') {
      beat.dur = 0.35;
      this.banner = { text: `Раунд ${e.round}`, t: 0, dur: 0.9, color: INK.text };
      if (this.battle.deck && e.round === BT.deckPlanks) this.ui.sfx('planks');
    } else if (e.t === 'turn') {
      // Sets no length, so a turn takes no time of its own, and it sounds only for sides played by
      // humans.
      if (this.humans.includes(this.battle.stacks[e.id]!.side)) this.ui.sfx('turn', 0.6);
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
    const stack = this.battle.stacks[e.id]!;
    beat.pts = e.path.map(([c, r]) => this.at(stack, c, r));
    const first = beat.pts[0]!;
    const last = beat.pts.at(-1)!;
    const far = Math.hypot(last[0] - first[0], last[1] - first[1]) / 50;
    // Flight is timed by straight distance, walking by steps. Flying 200 units gives 0.2 + 4 *
    // 0.075 = 0.5 seconds; a walk over 5 points gives 4 * 0.13 = 0.52. A single step is raised to
    // 0.16.
    beat.dur = e.slide ? 0.22 : e.fly ? 0.2 + far * 0.075 : Math.max(0.16, (beat.pts.length - 1) * 0.13);
    this.say(e.id, e.slide ? 'rampush' : soundOf(stack.unit, 'goes'), 0.6);
  }

  private startHit(beat: Beat, e: Extract<BattleEvent, { t: 'hit' }>): void {
    const target = this.battle.stacks[e.to]!;
    const to = this.visOf(e.to);
    const goal = [to.x, to.y - 20] as const;
    // The moment within the beat at which the hit lands; the short default serves hits without a
    // blow or missile of their own.
    let blow = 0.05;
    // A negative id means that no stack struck. Splash and through hits may name one, but it makes
    // no separate attack for them.
    if (e.by >= 0 && e.kind !== 'splash' && e.kind !== 'through') {
      const by = this.visOf(e.by);
      const { unit, side } = this.battle.stacks[e.by]!;
      if (e.kind === 'shot') {
        const shot = shotEffect(unit);
        const from = [by.x + (side === 0 ? 16 : -16), by.y - 30] as const;
        // The missile leaves at 0.2, so the hit lands just as its flight ends. A flight of 0.3
        // seconds puts the hit at 0.5 and the end of the beat at 0.76.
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
    // Leaves time after the hit for the target to react. A melee blow lasts 0.26 + 0.26 = 0.52
    // seconds, a splash only 0.05 + 0.1 = 0.15.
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
    // A named cell comes first, then a named target. With neither, the spell goes to every living
    // stack of one side except machines: the caster's side if it aims at its owns, otherwise the
    // other side.
    const goals: [number, number][] =
      e.c !== undefined
        ? [center(e.c, e.r!)]
        : target
          ? [[target.x, target.y]]
          : alive(this.battle)
              .filter((stack) => (stack.side === e.side) === (spell.aim === 'owns') && !isMachine(stack))
              .map((stack) => this.at(stack, stack.c, stack.r));
    const from =
      e.by === undefined
        ? ([e.side === 0 ? 30 : 770, 130] as const)
        : ([this.visOf(e.by).x, this.visOf(e.by).y - 30] as const);
    let delay = 0;
    for (const part of spellEffects[e.spell] ?? []) {
      // A flash is started once however many goals there are; other parts are started for each
      // goal.
      for (const goal of part.kind === 'flash' ? goals.slice(0, 1) : goals) this.effect(part, from, goal, delay);
      // Each part begins when three quarters of the one before have passed. Two parts of 0.4
      // seconds start at 0 and 0.3, and the beat lasts 0.7. A spell without listed effects lasts
      // 0.1.
      delay += part.seconds * 0.75;
    }
    beat.dur = delay + 0.1;
    this.banner = { text: spell.name, t: 0, dur: 0.9, color: INK.magic };
    // The spell's id doubles as the name of its sound. The type assertion keeps the compiler from
    // checking that such a sound exists.
    this.ui.sfx(e.spell as Parameters<Shell['sfx']>[0]);
  }

  private startTrait(beat: Beat, e: Extract<BattleEvent, { t: 'trait' }>): void {
    beat.dur = 0.3;
    // Traits are matched by their exact displayed text, here and in the sound table below. A
    // renamed trait would turn gold and fall silent without any error.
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
    // Takes in the earlier time and leaves out the present one, so neighbouring updates never run
    // a deed twice. One at 0.2 runs in the step from 0.18 to 0.21, not in the step that starts at
    // 0.21.
    for (const { at, act: deed } of beat.deeds) if (at >= before && at < t) deed();
    if (e.t === 'move' && pts) {
      const vis = this.visOf(e.id);
      // Position along the path in steps. With 5 points and a share of 0.6 it is 2.4, which is 40
      // percent of the way from the third point to the fourth. The cap on the next index matters
      // at share 1, where no further point exists.
      const along = share * (pts.length - 1);
      const [from, to] = [pts[Math.floor(along)]!, pts[Math.min(pts.length - 1, Math.floor(along) + 1)]!];
      const part = along - Math.floor(along);
      vis.x = from[0] + (to[0] - from[0]) * part;
      vis.y = from[1] + (to[1] - from[1]) * part - (e.fly ? Math.sin(share * Math.PI) * 34 : 0);
      vis.move = e.slide ? 'hit' : 'walk';
      vis.frame = Math.floor(t * 11) % 4;
      const isLeft = pts.at(-1)![0] < pts[0]![0] - 4;
      // Side 0 is turned when it goes left, the other side when it goes right. The distance check
      // is needed because a nearly vertical move counts as not left, which would turn the other
      // side for no reason.
      vis.turned =
        !e.slide && isLeft === (this.battle.stacks[e.id]!.side === 0) && Math.abs(pts.at(-1)![0] - pts[0]![0]) > 4;
    }
    if (e.t === 'hit') {
      const to = this.visOf(e.to);
      // Fades by a fixed amount per update, not per second. A deed above may just have set it to
      // 1, so the struck pose begins in that same update.
      to.flash = Math.max(0, to.flash - 0.12);
      if (to.flash > 0) to.move = 'hit';
      if (e.by < 0 || e.kind === 'splash' || e.kind === 'through') return;
      const by = this.visOf(e.by);
      const isShot = e.kind === 'shot';
      by.move = isShot ? 'shoot' : 'strike';
      by.frame = isShot ? Math.min(2, Math.floor(t / 0.12)) : Math.min(3, Math.floor(t / 0.13));
      by.turned = to.x < by.x - 2 === (this.battle.stacks[e.by]!.side === 0);
      // The lunge is half a sine wave over 0.5 seconds, reaching 12 at 0.25, almost exactly when a
      // melee hit lands at 0.26. Stacks at equal x lunge to the right instead of not at all.
      by.dx = isShot ? 0 : Math.sin(Math.min(1, t / 0.5) * Math.PI) * 12 * Math.sign(to.x - by.x || 1);
    }
    if (e.t === 'death') {
      const vis = this.visOf(e.id);
      vis.move = 'fall';
      vis.frame = Math.min(2, Math.floor(share * 4));
      // Fully visible for the first 60 percent, then fades evenly: a share of 0.8 gives 0.5.
      vis.alpha = share < 0.6 ? 1 : (1 - share) / 0.4;
    }
  }

  /** What an event leaves behind, whether or not it was watched. */
  finish(beat: Beat): void {
    const { e, pts } = beat;
    if (e.t === 'move') {
      const vis = this.visOf(e.id);
      // The points exist only if the beat was started. Otherwise the end is worked out from the
      // last cell of the path.
      const end = pts?.at(-1) ?? this.at(this.battle.stacks[e.id]!, ...e.path.at(-1)!);
      Object.assign(vis, { x: end[0], y: end[1], move: 'stand', frame: 0, turned: false });
    } else if (e.t === 'hit') {
      const to = this.visOf(e.to);
      if (e.by >= 0) Object.assign(this.visOf(e.by), { dx: 0, move: 'stand', frame: 0, turned: false });
      // Uses the count recorded in the event, since the model may already include later losses.
      Object.assign(to, { flash: 0, count: e.left, move: 'stand', frame: 0 });
      // With losses the text shows the dead first and the damage in brackets: 3 killed by 45
      // damage reads −3 (45). Without losses it shows only the damage.
      const text = e.kills > 0 ? `\u2212${e.kills} (${e.dmg})` : `\u2212${e.dmg}`;
      this.float(e.to, text, e.luck > 0 ? '#ffe060' : '#ff9a8a');
    } else if (e.t === 'death') Object.assign(this.visOf(e.id), { alpha: 0, count: 0, move: 'stand' });
    else if (e.t === 'heal') {
      const vis = this.visOf(e.id);
      vis.count = e.left;
      this.float(e.id, e.raised > 0 ? `+${e.raised}` : `+${e.n}`, INK.good);
    } else if (e.t === 'summon' || e.t === 'swap') this.sync();
    else if (e.t === 'order' && e.order === 'kurgan' && e.id !== undefined) {
      const [x, y] = this.at(this.battle.stacks[e.id]!, e.c!, e.r!);
      // Sets only this stack's picture, at the cell and count given by the event, and makes it
      // visible again if it had faded.
      Object.assign(this.visOf(e.id), { x, y, count: e.count, alpha: 1, move: 'stand', frame: 0 });
    } else if (e.t === 'fled') this.sync();
  }

  float(id: number, text: string, color: string): void {
    // Stores the stack's id rather than a point on the stage.
    this.floats.push({ id, text, color, t: 0, dur: 1.1 });
  }

  write(line: string): void {
    this.log.push(line);
    // Keeps the latest 200 lines by dropping the oldest.
    if (this.log.length > 200) this.log.shift();
  }
}
