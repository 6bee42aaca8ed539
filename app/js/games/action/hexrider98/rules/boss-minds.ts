/*
 * Gives seven bosses their behaviour and their figures of health, speed and damage. Each boss is a
 * Part, a table of timed attacks with a few settings, and play turns it into a Mind. On a tick,
 * update deals with a stun first, then with a running attack, then with a new phase, and only then
 * lets roam walk and choose the next attack by distance and phase. Hits feed tire, which stuns a
 * boss once enough damage has gathered. The state lives on the foe (atk, cd, stage, stun,
 * guardDmg), while the Parts stay unchanged.
 */
import {
  at,
  begin,
  distP,
  endAttack,
  faceP,
  foePhysics,
  forward,
  setState,
  stop,
  strike,
  walk,
  wayTo,
} from './combat.ts';
import type { Game } from './game.ts';
import { explode, foeShot } from './objects.ts';
import type { Attack, Blow, Foe, FoeDef, Hit, Mind } from './records.ts';
import { TICK } from './tables.ts';

/** One of a boss's attacks. */
interface Figure {
  /**
   * Length in seconds of the attack's clock t. Cues in run must lie before it, since update ends
   * the attack on the tick that reaches dur.
   */
  dur: number;
  anim?: string;
  /** Between which distances it is thought of, and in which phases. */
  from?: number;
  /**
   * Missing bounds count as 0. A figure with from 99 and no to can thus never fit a distance, so
   * roam passes it over and it comes only as a phase turn.
   */
  to?: number;
  stages?: readonly number[];
  /** What is sung when it begins. */
  verse?: string;
  /**
   * Called on each tick of the attack, not once: single events inside go through at, and lasting
   * movement is set anew each time.
   */
  run(game: Game, foe: Foe, attack: Attack): void;
}
interface Part {
  /**
   * Farther away than this the boss walks up; nearer he moves at half speed by his strafe.
   */
  near: number;
  turn?: number;
  figures: Readonly<Record<string, Figure>>;
  /** What each new phase begins with: the second is the one in which one laughs. */
  turns: readonly [string, string];
  verses: readonly [string, string, string];
  /**
   * Asked about a hit before the boss's own rules are applied; undefined leaves the hit as it is.
   */
  guard?: Mind['guard'];
  /**
   * Returning false keeps the hit from counting towards the loss of breath.
   */
  onHit?: Mind['onHit'];
  each?(game: Game, foe: Foe): void;
  /** A boss that has been hit so much, in parts of its health, loses its breath. */
  breath?: number;
  /**
   * Such a boss turns but doesn't walk.
   */
  fixed?: boolean;
}

const say = (game: Game, { x, y, z, h }: Foe, text: string) => game.ev({ t: 'verse', text, x, y: y + h + 0.6, z });
/**
 * Fills in the boss's own damage, so a figure gives only shape and force, and a mul where it
 * should be weaker or stronger.
 */
const blow = (game: Game, foe: Foe, attack: Omit<Blow, 'dmg'>) => strike(game, foe, { dmg: foe.def.dmg, ...attack });

/**
 * The settings in more come last and override the defaults, while the dust cloud keeps the same
 * radius as the blow.
 */
function slam(game: Game, foe: Foe, radius: number, more: Partial<Blow> = {}): void {
  blow(game, foe, { reach: radius, arc: 360, knock: true, kb: 9, hi: 1.2, ...more });
  game.ev({ t: 'explode', x: foe.x, y: foe.y + 0.2, z: foe.z, r: radius, kind: 'dust' });
  game.shake = Math.max(game.shake, 0.5);
  game.sfx('slam', foe.x, foe.y, foe.z);
}

/**
 * The name must be a key of figures. It also serves as the animation when the figure gives none,
 * and as the key by which update finds run again.
 */
function start(game: Game, foe: Foe, part: Part, name: string): void {
  const { dur, anim = name, verse } = part.figures[name]!;
  begin(game, foe, name, dur, { anim });
  // lastVerse belongs to the game, so verses from any figure share one pause of 4 seconds; the
  // attack itself begins either way.
  if (verse && game.t - game.lastVerse > 4) {
    game.lastVerse = game.t;
    say(game, foe, verse);
  }
}

/** Three phases, and between them a turn that only this boss has. */
function play(part: Part): Mind {
  return {
    update(game, foe) {
      // A stun comes before everything else: the running attack is dropped, each is not called,
      // and no phase can begin until it has run out.
      if (foe.stun > 0) {
        foe.stun -= TICK;
        Object.assign(foe, { anim: 'stun', atk: undefined });
        stop(foe);
        foePhysics(game, foe);
        if (foe.stun <= 0) setState(foe, 'idle');
        return;
      }
      part.each?.(game, foe);
      const { atk } = foe;
      if (atk) {
        atk.t += TICK;
        foe.animU = Math.min(1, atk.t / atk.dur);
        part.figures[atk.name]!.run(game, foe, atk);
        foePhysics(game, foe);
        // run or the physics may have replaced or ended the attack in this same tick; the
        // comparison keeps a newer one from being ended by the old clock.
        if (foe.atk === atk && atk.t >= atk.dur) {
          endAttack(game, foe);
          // Later phases shorten the wait: a cooldown of 1.5 becomes 1.2 in stage 1 and 0.9 in
          // stage 2.
          foe.cd *= 1 - 0.2 * foe.stage;
        }
        return;
      }
      // Phases change at two thirds and one third of health. With maxHp 1350, stage 0 holds above
      // 900, stage 1 above 450, and stage 2 from 450 down.
      const stage = foe.hp > (foe.maxHp * 2) / 3 ? 0 : foe.hp > foe.maxHp / 3 ? 1 : 2;
      if (stage > foe.stage) {
        // One stage at a time, even when a hit skips a third, so both turns are played one after
        // the other. Healing doesn't lead back. The stage rises before the lookups, so verses is
        // read at 1 or 2 and turns at 0 or 1.
        foe.stage++;
        say(game, foe, part.verses[foe.stage]!);
        start(game, foe, part, part.turns[foe.stage - 1]!);
        return;
      }
      roam(game, foe, part);
    },
    guard: (game, foe, hit) => part.guard?.(game, foe, hit),
    onHit(game, foe, hit) {
      if (part.onHit?.(game, foe, hit) === false) return false;
      // Runs after the part's own onHit. If that has just stunned the boss, as morvash's does,
      // tire returns at once and leaves the longer stun alone.
      tire(game, foe, hit, part.breath ?? 0.14);
      return true;
    },
    onDeath(game, foe) {
      foe.anim = 'stun';
      say(game, foe, foe.def.last?.[0] ?? '');
    },
    dying(game, foe) {
      foe.anim = 'down';
      foe.animU = Math.min(1, foe.winT ?? 0);
      stop(foe);
      foePhysics(game, foe);
    },
  };
}

function roam(game: Game, foe: Foe, { near, turn = 3, figures, fixed }: Part): void {
  // The difficulty's aggr speeds up the wait: at 1.5 a cooldown of 1.5 is over after one second.
  foe.cd -= TICK * game.diff.aggr;
  const left = faceP(foe, game, turn);
  const d = distP(game, foe);
  foe.anim = undefined;
  if (fixed) stop(foe);
  else if (d > near) walk(foe, game, 1, foe.def.speed);
  else walk(foe, game, 0, foe.def.speed * 0.5, foe.strafe);
  foePhysics(game, foe);
  // No attack begins while he still has more than 0.6 radians to turn.
  if (foe.cd > 0 || left > 0.6) return;
  // Several figures may fit at once. Pyrrak in stage 0 at distance 4.5 has claw (0 to 5) and leap
  // (4 to 30), but not coals (from 5). If none fits, cd stays spent and the choice is tried again
  // on the next tick.
  const names = Object.keys(figures).filter((name) => {
    const { from = 0, to = 0, stages = [0, 1, 2] } = figures[name]!;
    return d >= from && d <= to && stages.includes(foe.stage);
  });
  // start reads only figures from the part, so this cut-down object is enough for it.
  if (names.length) start(game, foe, { near, figures } as Part, game.rng.pick(names));
}

/** Who is struck long enough stands there and breathes. Then the arm can hold him. */
function tire(game: Game, foe: Foe, hit: Hit, share: number): void {
  if (foe.stun > 0) return;
  // Counts raw hit damage, with ex hits double. Pyrrak loses his breath at 1350 * 0.14 = 189, so
  // four hits of 50 do it, or two ex hits of 50.
  foe.guardDmg += hit.dmg * (hit.ex ? 2 : 1);
  if (foe.guardDmg < foe.maxHp * share) return;
  // Clearing guardDmg makes the next loss of breath start from nothing; hits during the stun
  // itself don't count.
  Object.assign(foe, { guardDmg: 0, stun: 3.2, atk: undefined });
  game.sfx('shieldbreak', foe.x, foe.y, foe.z);
  game.msg('Дыхание сбито! Хватайте рукой!', 2);
}

// ── The seven ──

const pyrrak = play({
  near: 4,
  turns: ['leap', 'burnt'],
  verses: ['', 'Мех раздувай! Ещё! Ещё!', 'Кто трогал мой ковш голой рукой? Я? ОЙ!'],
  figures: {
    claw: {
      dur: 1.2,
      to: 5,
      run(game, foe, { t }) {
        if (t < 0.5) faceP(foe, game, 4);
        // The step forward overlaps the end of the turning by a moment, and the blow at 0.6 falls
        // in the middle of it.
        forward(foe, t > 0.45 && t < 0.7 ? 7 : 0);
        if (at(foe, 0.6)) blow(game, foe, { reach: 4.2, arc: 140, kb: 7, knock: true });
        // The key 's' tells this cue apart from the blow, which has the same time.
        if (at(foe, 0.6, 's')) game.sfx('swingE', foe.x, foe.y, foe.z);
      },
    },
    coals: {
      dur: 1.7,
      from: 5,
      to: 30,
      verse: 'Ария горна: Подайте угольку!',
      run(game, foe, { t }) {
        stop(foe);
        faceP(foe, game, 3);
        for (const [index, time] of [0.7, 0.9, 1.1].entries())
          if (at(foe, time) && index <= foe.stage + 1)
            foeShot(game, foe, 'fireball', 13, foe.def.dmg * 0.7, { hy: 2.4, spread: (index - 1) * 0.22 });
        if (t > 0.7 && at(foe, 0.7, 's')) game.sfx('fire', foe.x, foe.y, foe.z);
      },
    },
    leap: {
      dur: 1.9,
      from: 4,
      to: 30,
      run(game, foe, attack) {
        const { t } = attack;
        if (t < 0.6) {
          stop(foe);
          faceP(foe, game, 5);
          // The aim follows the player until the jump, then stays: whoever moves away after 0.6
          // leaves the landing spot.
          Object.assign(attack, { x: game.player.x, z: game.player.z });
        } else if (at(foe, 0.6)) {
          Object.assign(foe, { vy: 11, ground: false });
          // Speed for covering the gap in 0.9 seconds: a gap of 9 gives 10 units per second.
          foe.vx = (attack.x - foe.x) / 0.9;
          foe.vz = (attack.z - foe.z) / 0.9;
        } else if (foe.ground && t > 0.9) {
          if (at(foe, 0.9, 'slam')) slam(game, foe, 4.4);
          stop(foe);
        }
      },
    },
    breath: {
      dur: 2.6,
      to: 8,
      stages: [1, 2],
      run(game, foe, { t }) {
        stop(foe);
        if (t < 0.8) faceP(foe, game, 3);
        else if (t < 2.1) {
          // The sine swings his face from side to side, so the fireballs fan out without a spread
          // of their own.
          foe.face += Math.sin((t - 0.8) * 4.8) * 1.6 * TICK;
          // The same sums are built on each tick, so a cue keeps exactly the same time value
          // although it is a rounded fraction.
          for (let time = 0.8; time < 2.1; time += 0.16)
            if (at(foe, time)) foeShot(game, foe, 'fireball', 12, foe.def.dmg * 0.35, { hy: 1.6 });
        }
      },
    },
    /** He has taken the ladle without his glove, and blows on his fingers. */
    burnt: {
      dur: 3.6,
      anim: 'blow',
      from: 99,
      run(game, foe, { t }) {
        stop(foe);
        if (t > 0.6 && at(foe, 0.6)) game.ev({ t: 'title', text: 'Ария ожога: Го-ря-чо!', choir: 'ОН ЖЕ ИЗ О-ГНЯ-А!' });
      },
    },
  },
});

/** Two small singers hang before her mouth. They get on badly. */
const glauven = play({
  near: 5,
  turn: 2.4,
  turns: ['lure', 'quarrel'],
  verses: ['', 'Девочки, второй голос! Второй!', 'Девочки! Не при гостях!'],
  figures: {
    bite: {
      dur: 1.5,
      to: 6.5,
      run(game, foe, { t }) {
        if (t < 0.7) {
          stop(foe);
          faceP(foe, game, 3);
        } else forward(foe, t < 0.95 ? 12 : 0);
        if (at(foe, 0.85)) blow(game, foe, { reach: 4, arc: 110, knock: true, kb: 9 });
        if (at(foe, 0.85, 's')) game.sfx('slam', foe.x, foe.y, foe.z);
      },
    },
    lure: {
      dur: 3.4,
      to: 40,
      verse: 'Дуэт: Подойди, мы не кусаемся!',
      run(game, foe, { t }) {
        stop(foe);
        // She follows slowly and stops turning at 2.2, which leaves 0.3 seconds to step out of the
        // arc before the bite at 2.5.
        if (t < 2.2) faceP(foe, game, 1.2);
        if (!at(foe, 2.5)) return;
        blow(game, foe, { reach: 6.5, arc: 100, knock: true, kb: 11, mul: 1.3 });
        game.sfx('slam', foe.x, foe.y, foe.z);
      },
    },
    hop: {
      dur: 1.8,
      from: 6,
      to: 40,
      run(game, foe, attack) {
        if (attack.t < 0.5) {
          stop(foe);
          faceP(foe, game, 4);
        } else if (at(foe, 0.5)) {
          Object.assign(foe, { vy: 12, ground: false });
          // The gap is taken at the moment of the jump and spread over 1.05 seconds; moving
          // afterwards gets the player clear.
          foe.vx = (game.player.x - foe.x) / 1.05;
          foe.vz = (game.player.z - foe.z) / 1.05;
        } else if (foe.ground && attack.t > 0.8) {
          if (at(foe, 0.8, 'slam')) slam(game, foe, 5);
          stop(foe);
        }
      },
    },
    croak: {
      dur: 2,
      from: 3,
      to: 40,
      stages: [1, 2],
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 2);
        // One cue releases the whole fan of five, evenly spaced around the middle.
        if (at(foe, 0.9))
          for (const spread of [-0.5, -0.25, 0, 0.25, 0.5])
            foeShot(game, foe, 'bubble', 8, foe.def.dmg * 0.6, { spread });
      },
    },
    quarrel: {
      dur: 4.4,
      anim: 'stun',
      from: 99,
      run(game, foe, { t }) {
        stop(foe);
        if (at(foe, 0.5)) say(game, foe, '— Ты взяла мой бант! — Это мой рот!');
        if (t > 2.4 && at(foe, 2.4)) game.ev({ t: 'title', text: 'Трио: Мама рассудит!', choir: 'О-БЕ-ИХ В У-ГО-ОЛ!' });
      },
    },
  },
});

const doktor = play({
  near: 3,
  turn: 6,
  turns: ['visit', 'hiccup'],
  verses: ['', 'Следующий! А лучше все сразу!', 'Проверим тоник на себе. Ик! Отличный то… ик!'],
  figures: {
    needle: {
      dur: 1.3,
      to: 7,
      anim: 'thrustE',
      run(game, foe, attack) {
        const { t } = attack;
        // stop comes first so that forward, during the dash, has the last word; before and after
        // it he stands.
        stop(foe);
        if (t < 0.54) faceP(foe, game, 6);
        else if (t < 0.88) {
          forward(foe, 17);
          // The blow is tried on each tick of the dash, and hit remembers the first success, so
          // one dash wounds only once.
          if (!attack.hit && blow(game, foe, { reach: 2, arc: 80, kb: 6 })) attack.hit = true;
        }
      },
    },
    waltz: {
      dur: 2.2,
      to: 5,
      anim: 'spin',
      verse: 'Вальс осмотра: Дышите! Не дышите!',
      run(game, foe, { t }) {
        forward(foe, t > 0.5 && t < 1.8 ? 5 : 0);
        faceP(foe, game, 3);
        // Four separate cues, each at 0.6 of his damage: 16 * 0.6 = 9.6 a turn.
        for (const time of [0.6, 1, 1.4, 1.75]) if (at(foe, time)) blow(game, foe, { reach: 2.6, arc: 360, mul: 0.6 });
      },
    },
    flasks: {
      dur: 1.5,
      from: 5,
      to: 30,
      anim: 'cast',
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 5);
        for (const [index, time] of [0.5, 0.75, 1].entries())
          if (at(foe, time)) foeShot(game, foe, 'flask', 15, foe.def.dmg * 0.7, { spread: (index - 1) * 0.12 });
      },
    },
    visit: {
      dur: 2,
      from: 6,
      to: 30,
      stages: [1, 2],
      anim: 'sing',
      run(game, foe) {
        stop(foe);
        // With three or more living minions nobody is called. With two there can still come two
        // more, so this figure itself leads to no more than four.
        if (!at(foe, 0.8) || game.foes.filter((one) => one.minion && !one.dead).length > 2) return;
        for (const side of [-4, 4]) game.spawn('plaksa', foe.x + side, foe.z, { minion: true });
        say(game, foe, 'Пациенты! На выписку!');
      },
    },
    /** The tonic works. */
    hiccup: {
      dur: 4.2,
      anim: 'talk',
      from: 99,
      run(game, foe) {
        stop(foe);
        for (const time of [0.6, 1.4, 2.2, 3])
          if (at(foe, time)) {
            // Leaving the ground is set together with vy, as in the leaps of the other bosses.
            Object.assign(foe, { vy: 4, ground: false });
            say(game, foe, 'ИК!');
            game.sfx('hiccup', foe.x, foe.y, foe.z);
          }
      },
    },
  },
});

/** While the refrain is played she bows, as one must. */
const lyustra = play({
  near: 4,
  turn: 5,
  turns: ['shards', 'bow'],
  verses: ['', 'Свет! Больше света! Экономить будем завтра!', 'Партер, балкон… и вы, там, с мечом. Мерси!'],
  figures: {
    whirl: {
      dur: 2.4,
      to: 9,
      anim: 'pirouette',
      run(game, foe, attack) {
        const { t } = attack;
        if (t < 0.6) {
          stop(foe);
          faceP(foe, game, 6);
        } else if (t < 1.9) {
          faceP(foe, game, 1.6);
          forward(foe, 10);
          // Clearing hit opens a new chance to wound, so one whirl can strike several times, but
          // not on every tick.
          for (const time of [0.7, 1.1, 1.5]) if (at(foe, time)) attack.hit = false;
          if (!attack.hit && blow(game, foe, { reach: 2.2, arc: 360, kb: 7 })) attack.hit = true;
        } else stop(foe);
      },
    },
    candles: {
      dur: 1.9,
      from: 3,
      to: 30,
      anim: 'cast',
      verse: 'Романс: Двенадцать свечей, и все вам!',
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 3);
        const count = 3 + foe.stage;
        if (at(foe, 0.8))
          for (let index = 0; index < count; index++)
            foeShot(game, foe, 'fireball', 11, foe.def.dmg * 0.6, {
              spread: (index - (count - 1) / 2) * 0.24,
              hy: 2.2,
            });
      },
    },
    shards: {
      dur: 3,
      from: 0,
      to: 30,
      stages: [1, 2],
      anim: 'overhead',
      run(game, foe, attack) {
        stop(foe);
        const { player } = game;
        // Glass falls where one stood half a second ago.
        for (let time = 0.6; time < 2.6; time += 0.4) {
          if (at(foe, time)) Object.assign(attack, { x: player.x, z: player.z });
          // Each blast comes 0.36 seconds after its mark and 0.04 before the next mark overwrites
          // x and z, so one pair of coordinates is enough. The "!" gives the blast a key of its
          // own.
          if (at(foe, time + 0.36, `${time}!`))
            explode(game, attack.x, player.y + 0.3, attack.z, 1.7, foe.def.dmg * 0.7, 'foe', {
              kind: 'glass',
              sfx: 'icebreak',
            });
        }
      },
    },
    bow: {
      dur: 4,
      from: 99,
      anim: 'bow',
      run(game, foe) {
        stop(foe);
        if (at(foe, 0.7)) game.ev({ t: 'title', text: 'Поклон. Ещё поклон. Цветы где?', choir: 'ЗА-БЫ-ЛИ!' });
      },
    },
  },
});

const zvonar = play({
  near: 4,
  turn: 3,
  turns: ['toll', 'under'],
  verses: ['', 'Что? Громче? БУДЕТ ГРОМЧЕ!', 'Темно. Кто выключил колокольню?'],
  figures: {
    swing: {
      dur: 1.7,
      to: 7,
      anim: 'spin',
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 2);
        // Two rounds of the bell, each reaching well beyond the 4 units at which he stops walking
        // up.
        for (const time of [0.7, 1.2])
          if (at(foe, time)) {
            blow(game, foe, { reach: 5.4, arc: 360, kb: 10, knock: true, hi: 1.5 });
            game.sfx('bell', foe.x, foe.y, foe.z);
          }
      },
    },
    throwBell: {
      dur: 1.6,
      from: 5,
      to: 30,
      anim: 'attack',
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 3);
        if (at(foe, 0.7)) foeShot(game, foe, 'bell', 16, foe.def.dmg, { hy: 1.2 });
      },
    },
    toll: {
      dur: 2.8,
      to: 30,
      stages: [1, 2],
      anim: 'overhead',
      verse: 'Набат: Вставайте, кто ещё не лёг!',
      run(game, foe, { t }) {
        stop(foe);
        // Rings of sound along the floor: one jumps over them.
        for (const time of [0.8, 1.5, 2.2])
          if (at(foe, time)) {
            game.ev({ t: 'explode', x: foe.x, y: foe.y + 0.1, z: foe.z, r: 9, kind: 'ring' });
            game.sfx('bell', foe.x, foe.y, foe.z);
            const d = distP(game, foe);
            // The ring is harmless to a player off the ground at the moment of the stroke, and to
            // one 9 or more units away.
            if (t < 3 && d < 9 && game.player.ground)
              blow(game, foe, { reach: 9, arc: 360, hi: 0.7, knock: true, mul: 0.5 });
          }
      },
    },
    /** His own bell has come down over him. He walks on. */
    under: {
      dur: 5,
      from: 99,
      anim: 'tuck',
      run(game, foe, { t }) {
        forward(foe, 2.5);
        // The sine makes him weave as he walks; unlike his other figures this one doesn't turn
        // towards the player.
        foe.face += Math.sin(t * 3) * 3 * TICK;
        if (at(foe, 0.4)) game.sfx('bell', foe.x, foe.y, foe.z);
        if (at(foe, 1.6)) game.ev({ t: 'title', text: 'Соло под колоколом: Кто там?', choir: 'ТЫ ТА-АМ!' });
      },
    },
  },
});

const kaldor = play({
  near: 2.6,
  turn: 8,
  breath: 0.16,
  turns: ['storm', 'seasick'],
  verses: ['', 'Вы мне нравитесь, Тарвен. Это ничего не меняет!', 'Качка… это… не считается… минуту…'],
  guard(game, foe, hit) {
    // He fences: a plain stroke from the front meets his blade.
    if (foe.atk || foe.stun > 0 || hit.gun || hit.ex || hit.knock || game.rng() > 0.4 * game.diff.aggr)
      return undefined;
    foe.anim = 'block';
    foe.blockT = 0.3;
    // Half of his parries end the waiting, so roam may answer with an attack as soon as he faces
    // the player.
    if (game.rng() < 0.5) foe.cd = 0;
    return 'block';
  },
  figures: {
    cut: {
      dur: 1.5,
      to: 4,
      anim: 'slashE',
      run(game, foe, { t }) {
        stop(foe);
        if (t < 0.44) faceP(foe, game, 7);
        else if (t < 0.95) forward(foe, 5);
        // Each of the three cuts carries 0.6 of his damage, 10.8 of 18, so the whole row is worth
        // more than a single full blow.
        for (const time of [0.52, 0.76, 1.02])
          if (at(foe, time)) {
            blow(game, foe, { reach: 2.6, arc: 130, mul: 0.6 });
            game.sfx('swingE', foe.x, foe.y, foe.z);
          }
      },
    },
    lunge: {
      dur: 1.4,
      from: 3,
      to: 14,
      anim: 'thrustE',
      verse: 'Баркарола: Билетик покажите!',
      run(game, foe, attack) {
        const { t } = attack;
        stop(foe);
        if (t < 0.56) faceP(foe, game, 6);
        else if (t < 0.92) {
          forward(foe, 21);
          // As with the doktor's needle, hit limits the dash to one wound.
          if (!attack.hit && blow(game, foe, { reach: 2.2, arc: 80, knock: true, kb: 8 })) attack.hit = true;
        }
      },
    },
    wave: {
      dur: 1.2,
      from: 5,
      to: 30,
      anim: 'slashE',
      run(game, foe) {
        stop(foe);
        faceP(foe, game, 5);
        if (at(foe, 0.6)) foeShot(game, foe, 'wave', 17, foe.def.dmg * 0.8, { hy: 0.9 });
      },
    },
    storm: {
      dur: 2.2,
      to: 14,
      stages: [1, 2],
      anim: 'spin',
      run(game, foe, { t }) {
        faceP(foe, game, 4);
        // He keeps turning while he advances, so stepping aside once isn't enough; from 1.8 he
        // stands again.
        forward(foe, t > 0.4 && t < 1.8 ? 9 : 0);
        for (const time of [0.6, 0.9, 1.2, 1.5, 1.8])
          if (at(foe, time)) blow(game, foe, { reach: 2.6, arc: 360, mul: 0.5 });
      },
    },
    seasick: {
      dur: 4.4,
      from: 99,
      anim: 'bow',
      run(game, foe) {
        stop(foe);
        if (at(foe, 0.8)) game.ev({ t: 'title', text: 'Ария борта: Никто не смотрит?', choir: 'ВСЕ СМО-ТРЯТ!' });
      },
    },
  },
});

/**
 * The town's wall stands on its two towers. Nothing hurts it but a sword in its heart; when two have struck, it kneels,
 * and everybody may.
 */
const morvash = play({
  near: 99,
  turn: 0.6,
  fixed: true,
  breath: 9,
  turns: ['march', 'gate'],
  verses: ['', 'Триста лет стояла! Посижу? НЕТ! ПОЙДУ!', 'Кто там? Сквозняк? Я вас сейчас… НАРУЖУ!'],
  guard(game, foe, hit) {
    // While it kneels the guard is open to every hit; otherwise only the key 'glad' gets through.
    if (foe.stun > 0 || hit.key === 'glad') return undefined;
    // taken holds the time of the last hint. Unset it counts as -9, so the very first vain hit
    // already brings the hint, and later ones wait 6 seconds.
    if (foe.t - (foe.taken || -9) > 6) {
      foe.taken = foe.t;
      game.hintMsg('Камню всё равно. Поймайте рукой летящий меч и бросьте в сердце!');
    }
    return 'immune';
  },
  onHit(game, foe, hit) {
    if (hit.key !== 'glad') return true;
    // ice serves here as the count of swords that have struck; the second one sets it back to 0
    // and starts the stun.
    foe.ice += 1;
    if (foe.ice < 2) return true;
    Object.assign(foe, { ice: 0, stun: 8, atk: undefined });
    game.msg('Стена опустилась на колени! Бейте!', 3);
    game.shake = 0.8;
    return true;
  },
  each(game, foe) {
    const swords = game.foes.filter((one) => one.type === 'gladius' && !one.dead);
    // The two floors differ only on the tick in which foe.t passes a multiple of 4, so a sword
    // comes at most every 4 seconds, and none while two are alive.
    if (swords.length >= 2 || Math.floor(foe.t / 4) === Math.floor((foe.t - TICK) / 4)) return;
    const side = game.rng.sign();
    game.spawn('gladius', side * game.rng.range(4, 9), game.rng.range(-8, 2), { minion: true });
  },
  figures: {
    fist: {
      dur: 2.4,
      to: 60,
      anim: 'attack',
      run(game, foe, attack) {
        const { t } = attack;
        const { player } = game;
        // The fist follows the player for 0.8 seconds; then the marked spot is final.
        if (t < 0.8) Object.assign(attack, { x: player.x, z: player.z });
        if (at(foe, 0.8)) {
          game.ev({ t: 'explode', x: attack.x, y: 0.1, z: attack.z, r: 2.7, kind: 'mark' });
          game.sfx('swell', attack.x, 0, attack.z);
        }
        if (!at(foe, 1.55)) return;
        // Same place and same radius 2.7 as the mark, 0.75 seconds later, so the ring on the
        // ground shows truly what will be hit.
        explode(game, attack.x, 0.4, attack.z, 2.7, foe.def.dmg * 0.85, 'foe', { kind: 'dust', sfx: 'slam' });
        game.shake = 0.6;
      },
    },
    sweep: {
      dur: 2.4,
      to: 60,
      anim: 'slashE',
      verse: 'Хорал кирпича: Освободите проезжую часть!',
      run(game, foe, { t }) {
        const { player } = game;
        // An arm goes over the whole yard, knee-high: one jumps.
        if (at(foe, 0.75)) {
          game.sfx('swell');
          game.msg('Рука метёт двор: ПРЫГАЙТЕ!', 1.1);
        }
        if (t < 1 || !at(foe, 1.35)) return;
        // Height decides, not distance: reach 60 covers the yard, and a player at y 0.5 or higher
        // at this moment is spared. The call to jump comes 0.6 seconds earlier.
        if (player.y < 0.5) blow(game, foe, { reach: 60, arc: 360, knock: true, kb: 8, hi: 1, mul: 0.7 });
        game.sfx('slam', player.x, 0, player.z);
        game.shake = 0.5;
      },
    },
    windows: {
      dur: 2.2,
      to: 60,
      anim: 'cast',
      stages: [1, 2],
      run(game, foe) {
        for (const [index, time] of [0.6, 0.85, 1.1, 1.35, 1.6].entries())
          if (at(foe, time)) foeShot(game, foe, 'flask', 16, foe.def.dmg * 0.5, { side: (index - 2) * 3, hy: 5 });
      },
    },
    march: {
      dur: 2.6,
      from: 99,
      anim: 'overhead',
      run(game, foe) {
        for (const time of [0.6, 1.2, 1.8])
          if (at(foe, time)) {
            game.shake = 0.9;
            game.sfx('slam', foe.x, foe.y, foe.z);
          }
      },
    },
    /** Its own gate opens outwards, and meets its nose. */
    gate: {
      dur: 4.2,
      from: 99,
      anim: 'stun',
      run(game, foe) {
        if (!at(foe, 1)) return;
        game.sfx('slam', foe.x, foe.y, foe.z);
        game.shake = 1;
        game.ev({
          t: 'title',
          text: 'Ария последняя: Дверь открывалась НАРУЖУ!',
          choir: 'МЫ ЖЕ ПЕ-ЛИ! МЫ ЖЕ ПЕ-Е-ЛИ!',
        });
        // On the next tick update sees the stun, drops the rest of this figure and keeps the wall
        // down for 7 seconds, in which the guard lets plain hits through.
        foe.stun = 7;
      },
    },
  },
});

/**
 * The names are the same as in bossDefs below; a new boss needs an entry in both.
 */
export const bossMinds: Readonly<Record<string, Mind>> = { pyrrak, glauven, doktor, lyustra, zvonar, kaldor, morvash };

/**
 * heavy 3 is over the limit of 2 in snatch, so the arm pulls the hero to a boss and not the boss
 * to him. def is spread last and may replace either default.
 */
const boss = (def: Omit<FoeDef, 'heavy' | 'cd'> & Partial<FoeDef>): FoeDef => ({ heavy: 3, cd: [0.9, 1.9], ...def });
/**
 * hp also sets the phase limits and the breath, and dmg is the base that the figures scale:
 * pyrrak's 17 makes 11.9 for a coal. morvash's hitY 6.8 is the height throwHeld aims at.
 */
export const bossDefs: Readonly<Record<string, FoeDef>> = {
  pyrrak: boss({
    name: 'Пиррак, мастер плавки',
    model: 'pyrrak',
    hp: 1350,
    speed: 3.4,
    dmg: 17,
    r: 1.3,
    h: 3.6,
    souls: 150,
    last: ['Смена… кончилась… Свет… погасите…'],
  }),
  glauven: boss({
    name: 'Глаувен, болотная примадонна',
    model: 'glauven',
    hp: 1500,
    speed: 2.4,
    dmg: 18,
    r: 1.9,
    h: 3,
    souls: 180,
    zipY: 1.5,
    last: ['Девочки… поклонитесь… и не толкайтесь…'],
  }),
  doktor: boss({
    name: 'Доктор Вальс',
    model: 'doktor',
    hp: 1450,
    speed: 4.4,
    dmg: 16,
    r: 0.55,
    h: 2.1,
    souls: 200,
    last: ['Диагноз… подтвердился… Я… был прав… ик!'],
  }),
  lyustra: boss({
    name: 'Мадам Люстра',
    model: 'lyustra',
    hp: 1650,
    speed: 4,
    dmg: 17,
    r: 0.7,
    h: 2.5,
    souls: 230,
    last: ['Гасите по одной… Так… красивее…'],
  }),
  zvonar: boss({
    name: 'Гур, глухой звонарь',
    model: 'zvonar',
    hp: 1550,
    speed: 3,
    dmg: 17,
    r: 1.1,
    h: 3,
    souls: 260,
    last: ['Тишина? Я её слышу! Какая… красивая…'],
  }),
  kaldor: boss({
    name: 'Капитан Калдор',
    model: 'kaldor',
    hp: 2000,
    speed: 5,
    dmg: 18,
    r: 0.5,
    h: 2,
    souls: 300,
    last: ['Паром… доведите сами. Левее мели. Левее… вас.'],
  }),
  morvash: boss({
    name: 'Морваш, городская стена',
    model: 'morvash',
    hp: 2400,
    speed: 0,
    dmg: 22,
    r: 3.4,
    h: 9,
    souls: 500,
    hitY: 6.8,
    last: ['Я сяду… вон там… у реки… Всегда хотела… видеть реку…'],
  }),
};
export { wayTo };
