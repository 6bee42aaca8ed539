/*
 * Shows one fight on a 640 by 480 canvas and turns keys and clicks into moves for the rules. A
 * move changes the Battle at once and returns events; these queue in Beats, which plays them out
 * through BattlePlay's table, so what is drawn runs behind what is already decided. The next
 * decision is taken only when the queue is idle, the rules allow it and no lesson is open. The
 * host calls draw for each frame: it advances the queue, lets auto play choose, checks for the end
 * and then paints from back to front. Clickable areas are declared while painting, next to the
 * thing they belong to.
 */
import { Beats } from '#kits/games/beats.ts';
import type { Blocks } from '#kits/games/blocks.ts';
import { fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { Pose } from '../../kit/lumeway/figures/figure.ts';
import { foeArt } from '../art/foes.ts';
import { groundSize } from '../art/grounds.ts';
import { elementPicture } from '../art/things.ts';
import { ELEMENTS, TAGS } from '../data/elements.ts';
import { ENEMIES } from '../data/enemies.ts';
import { playOn } from '../rules/auto.ts';
import type { Battle } from '../rules/battle.ts';
import { reactionOf } from '../rules/contact.ts';
import { describe } from '../rules/describe.ts';
import { type BattleEvent, mostPoints } from '../rules/fray.ts';
import type { Game } from '../rules/game.ts';
import type { ElementId, Mood, Tag } from '../rules/types.ts';
import { isHere, type Unit } from '../rules/unit.ts';
import { BattlePlay, type Shown, scaleOf } from './battle-play.ts';
import { drawCutIn } from './cut-in.ts';
import { battleGroundPicture, foePicture, headPicture, heroPicture, picture } from './pictures.ts';
import { colours } from './ui-kit.ts';

/**
 * Element and size both go into the key, since both change the picture; the colour follows from
 * the element.
 */
export const elementIcon = (elem: ElementId, size = 14): HTMLCanvasElement =>
  picture(`elem:${elem}:${size}`, () => elementPicture(elem, ELEMENTS[elem].col, size).canvas());

/** Where the floor ends and the buttons begin. */
export const floorAt = 352;

export interface BattleHost {
  game: Game;
  sound(name: string): void;
  /** Every fight ends here, once it has been seen to the end. */
  finish(): void;
  /** Times faster than usual. */
  speed: number;
  /**
   * The view writes this and speed as well as reading them, from the panel buttons and KeyX, so
   * the host must hand over an object that may be changed.
   */
  isAuto: boolean;
}

export interface BattleLesson {
  title: string;
  text: string;
  /**
   * Canvas coordinates of the part that stays bright while the rest is dimmed. They are fixed
   * numbers: the first lesson's box lies over the strip painted by drawOrder, so moving that strip
   * means moving the box too.
   */
  at: readonly [x: number, y: number, width: number, height: number];
}
/** The first three fights each teach one thing. */
export const lessons: Readonly<Record<string, BattleLesson>> = {
  lesson1: {
    title: 'Чья очередь',
    text: 'Наверху лента: кто ходит следующим. Дашкин быстрый, он будет чаще вас. Считайте его ходы, а не мускулы.',
    at: [4, 4, 340, 42],
  },
  lesson2: {
    title: 'Чего он боится',
    text: 'Над врагом значки: этого он боится. Компостеры боятся удара, и у вас как раз ручка. Испуганный пропускает ход, а сосед бледнеет.',
    at: [390, 120, 220, 130],
  },
  lesson3: {
    title: 'Сломанная защита',
    text: 'Белая полоска над здоровьем: защита. Пока она цела, бить жалко. Сбейте её тем, чего враг боится, и бейте по мягкому.',
    at: [390, 120, 220, 130],
  },
};

/**
 * What a foe will feel about a word, as drawTalk adds it to a button. The none entry is used when
 * reactionOf gives no mood.
 */
const moodWords: Readonly<Record<Mood | 'none', string>> = {
  happy: 'обрадуется',
  eager: 'захочет ещё',
  angry: 'обидится',
  none: 'промолчит',
};

export class BattleView {
  readonly battle: Battle;
  private readonly blocks: Blocks;
  private readonly host: BattleHost;
  private readonly bg: string;
  private readonly play: BattlePlay;
  readonly beats: Beats<BattleEvent>;
  /**
   * The number n of the unit the player chose, not its place among the enemies. It may name a foe
   * that has since gone, so read it through foeAimedAt when a unit that is still here is needed.
   */
  private target: number | undefined;
  private isTalking = false;
  /** Whoever wants little movement gets no shaking. */
  private readonly isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
  /**
   * Real seconds, not multiplied by the fight's speed, so breathing and pulsing keep their pace at
   * ×4.
   */
  private time = 0;
  /**
   * Seconds of quiet since the fight was over, scaled by speed. Zero or more means finish has not
   * been called; end sets it to minus infinity, which no addition can lift again.
   */
  private ended = 0;
  private lesson: BattleLesson | undefined;
  /** What the player has done, for the errands of the day. */
  readonly tally = { talks: 0, ults: 0 };
  /** Called before each decision: the test range heals and fills. */
  onTurn: (() => void) | undefined;

  /**
   * The play must exist before the beats, which are built from its table. The opening events are
   * queued here and start to move with the first draw. An encounter without an entry in lessons
   * simply has no lesson.
   */
  constructor(
    blocks: Blocks,
    battle: Battle,
    host: BattleHost,
    { bg, encounter = '' }: { bg: string; encounter?: string },
  ) {
    this.blocks = blocks;
    this.battle = battle;
    this.host = host;
    this.bg = bg;
    this.lesson = lessons[encounter];
    this.play = new BattlePlay(battle, (name) => host.sound(name));
    this.beats = new Beats<BattleEvent>(this.play.table());
    this.beats.add(...battle.start());
  }

  /**
   * Relies on a unit's n being its index in battle.units; foeAimedAt and the keys of play.shown
   * rest on the same rule.
   */
  private unit = (n: number): Unit => this.battle.units[n]!;

  // ── What the player decides ──

  get isWaiting(): boolean {
    // The gate for every decision. An open lesson closes it for the player and for auto play
    // alike, while draw still runs the queued beats behind the lesson.
    return this.beats.isIdle && this.battle.canAct() && !this.lesson;
  }

  /**
   * Takes the rules' answer to a move. An empty list counts as a refusal: it sounds and leaves the
   * talk menu open for another choice. Otherwise the menu closes and the events join the queue,
   * which also makes isWaiting false until they have played.
   */
  private ask(events: readonly BattleEvent[]): void {
    if (events.length === 0) {
      this.host.sound('no');
      return;
    }
    this.isTalking = false;
    this.beats.add(...events);
  }

  /**
   * Checks isWaiting itself, because keys and clicks on a foe arrive without a disabled button in
   * front of them. A skill without points is caught here so that the player gets a reason and not
   * just a sound.
   */
  act(kind: 'basic' | 'skill'): void {
    if (!this.isWaiting) return;
    if (kind === 'skill' && this.battle.points < 1) {
      this.blocks.toast('Очков навыка нет. Обычная атака даёт одно.');
      this.host.sound('no');
      return;
    }
    this.ask(this.battle.act({ kind, target: this.target }));
  }
  /**
   * Takes a place in battle.heroes, counted from 0. An index outside the list, such as the -1 that
   * KeyR's search gives when nobody is ready, finds no hero and does nothing.
   */
  ult(index: number): void {
    const hero = this.battle.heroes[index];
    if (this.isWaiting && hero && this.battle.ultReady(hero)) {
      this.tally.ults++;
      this.ask(this.battle.ult(hero.id, this.target));
    }
  }
  talk(tag: Tag): void {
    if (!this.isWaiting) return;
    // The foe is settled once here, so that the note and the move are about the same one even when
    // the player has chosen nobody.
    const foe = this.foeAimedAt();
    if (!foe) return;
    // Only foes without a mind are noted, by family and word. drawTalk builds the same key to show
    // a reaction that has been seen before, so both places must change together.
    if (!ENEMIES[foe.id]!.mind) this.host.game.note(`said_${ENEMIES[foe.id]!.g[0]}_${tag}`);
    this.tally.talks++;
    this.ask(this.battle.act({ kind: 'talk', tag, target: foe.n }));
  }
  /** An old general somewhere in the train has said a word. */
  cheer(): void {
    this.battle.cheer();
    this.host.sound('up');
  }
  /** Nobody has won: whoever watches is told so. */
  breakOff(): void {
    // Does nothing once the fight has ended, so the host is not told twice.
    if (this.ended >= 0) this.end();
  }
  private end(): void {
    // Set before the host is called, so a breakOff from inside finish would find the fight already
    // ended.
    this.ended = Number.NEGATIVE_INFINITY;
    this.host.finish();
  }
  flee(): void {
    if (this.isWaiting) this.ask(this.battle.act({ kind: 'flee' }));
  }

  /**
   * Keeps the player's choice while that unit is still here and otherwise falls back on the rules'
   * own choice. The result can still be undefined, and callers check for it.
   */
  private foeAimedAt(): Unit | undefined {
    const chosen = this.target === undefined ? undefined : this.battle.units[this.target];
    return chosen && isHere(chosen) ? chosen : this.battle.autoTarget();
  }

  /**
   * Returns whether the key was used. The order matters: an open lesson comes first, then hurrying
   * the beats, then Escape from the talk menu, and only then the table of moves.
   */
  key(code: string): boolean {
    if (this.lesson) {
      if (!['Enter', 'Space', 'Escape', 'KeyE'].includes(code)) return false;
      this.lesson = undefined;
      return true;
    }
    if (!this.beats.isIdle && (code === 'Enter' || code === 'Space')) {
      // Pushes the queue on by three seconds, but only while someone is speaking. Enter and Space
      // count as used during any other beat too, without hurrying it.
      if (this.play.bubble) this.beats.run(3);
      return true;
    }
    const keys: Readonly<Record<string, () => void>> = {
      KeyQ: () => this.act('basic'),
      KeyE: () => this.act('skill'),
      // Opens or closes the talk menu. It repeats the conditions of the button in drawPanel,
      // because a key does not pass through that button.
      KeyC: () => void (this.isTalking = this.isWaiting && !this.battle.opts.noContact && !this.isTalking),
      KeyR: () => this.ult(this.battle.heroes.findIndex((hero) => this.battle.ultReady(hero))),
      KeyF: () => this.fuse(),
      KeyA: () => this.aim(-1),
      KeyD: () => this.aim(1),
      KeyX: () => void (this.host.isAuto = !this.host.isAuto),
      Tab: () => this.aim(1),
      ...Object.fromEntries([1, 2, 3, 4].map((number) => [`Digit${number}`, () => this.ult(number - 1)])),
    };
    if (this.isTalking && code === 'Escape') {
      this.isTalking = false;
      return true;
    }
    const act = keys[code];
    act?.();
    return act !== undefined;
  }

  /**
   * Steps through the enemies in a ring, from the foe aimed at now. Adding the length keeps the
   * index from going negative: with three foes, from 0 by -1 gives (0 - 1 + 3) % 3 = 2, the last
   * one. With no enemies the remainder is NaN and the target becomes undefined.
   */
  private aim(by: number): void {
    const foes = this.battle.enemies;
    const now = foes.findIndex(({ n }) => n === this.foeAimedAt()?.n);
    this.target = foes[(now + by + foes.length) % foes.length]?.n;
  }
  private fuse(): void {
    // Only the first available fusion is offered, the same one that drawPanel names on its button.
    const [fusion] = this.battle.availableFusions();
    if (this.isWaiting && fusion) this.ask(this.battle.fusion(fusion.id, this.target));
  }

  // ── The picture ──

  draw(seconds: number): void {
    const { battle, beats, host, play } = this;
    this.time += seconds;
    // Runs before isWaiting is asked, so a queue that empties in this frame lets the next decision
    // be made in the same frame.
    beats.run(seconds * host.speed);
    // Floating marks, like the effects in drawScene, quicken by the square root of the speed: at
    // ×4 they run only twice as fast.
    play.pops.step(seconds * Math.sqrt(host.speed));
    if (this.isWaiting) {
      // Runs in every frame spent waiting, not once per turn, so the callback must bear being
      // repeated while the player thinks.
      this.onTurn?.();
      // The callback may have called breakOff. The fight is then finished, and neither auto play
      // nor painting should go on in this frame.
      if (this.ended < 0) return;
      // Goes past ask, so an empty answer would not sound a refusal in frame after frame.
      if (host.isAuto) this.beats.add(...playOn(battle));
    }
    // The time is added only when the fight is over and the last beat has played, because the
    // conditions before it stop the sum. At usual speed the field stays in view for about 0.7
    // seconds more, at ×4 for about 0.18.
    if (battle.over && beats.isIdle && (this.ended += seconds * host.speed) > 0.7) {
      this.end();
      return;
    }
    play.pass(seconds * host.speed);
    this.drawScene(seconds);
    this.drawOrder();
    const { caption, captionLeft, cutIn, bubble } = play;
    if (captionLeft > 0)
      this.blocks.text(caption, 320, 74, { align: 'center', bold: true, serif: true, size: 20, colour: colours.gold });
    if (cutIn) drawCutIn({ blocks: this.blocks, cutIn, share: cutIn.share });
    if (bubble) this.drawBubble(bubble);
    this.drawPanel();
    if (this.lesson) this.drawLesson(this.lesson);
  }

  /**
   * Paints in layers: ground, flash, figures, effects, foes' bars, floating marks. The bars get a
   * pass of their own so that no figure standing nearer covers them. The jolt shifts all of it
   * together, and the restore keeps the panel and the order strip still.
   */
  private drawScene(seconds: number): void {
    const { play } = this;
    const { pen } = this.blocks;
    const jolt = this.isCalm ? 0 : play.jolt;
    pen.save();
    pen.translate(Math.sin(this.time * 70) * jolt * 4, Math.cos(this.time * 57) * jolt * 2.5);
    pen.drawImage(battleGroundPicture(this.bg), 0, 0, groundSize.width, groundSize.height);
    if (play.flash > 0) fillBox(pen, `rgba(30,10,60,${play.flash * 0.55})`, 0, 0, 640, floorAt);
    // Whoever stands higher on the canvas is farther away and is drawn first. The entries are
    // copied into an array, so play.shown keeps its own order.
    const order = [...play.shown.entries()].sort(([, one], [, other]) => one.y - other.y);
    for (const [n, look] of order) if (!look.isGone) this.drawUnit(this.unit(n), look);
    play.effects.draw(pen, seconds * Math.sqrt(this.host.speed));
    for (const [n, look] of order)
      if (!look.isGone && this.unit(n).isFoe && this.unit(n).hp > 0) this.drawFoeState(this.unit(n), look);
    play.pops.draw(pen);
    pen.restore();
  }

  private drawUnit(unit: Unit, look: Shown): void {
    const { pen } = this.blocks;
    // unit.hp already holds the result of the whole move, while look.hp follows the beats. Asking
    // both keeps a hero on their feet until the blow that fells them has been shown.
    const isDown = unit.hp <= 0 && !unit.isFoe && look.hp <= 0;
    const pose: Pose = isDown ? 'down' : look.pose === 'down' && !unit.isFoe ? 'stand' : look.pose;
    const outfit = unit.isFoe ? '' : (this.host.game.state.roster[unit.id]?.outfit ?? '');
    const scale = scaleOf(unit);
    const { canvas, x, y } = unit.isFoe ? foePicture(unit.id, pose, scale) : heroPicture(unit.id, pose, outfit);
    const breath = isDown ? 0 : Math.sin(this.time * 2.4 + unit.n) * 1.2;
    // Foes step to the left and heroes to the right, towards each other. The shake both swings and
    // shrinks with look.shake, so it dies out at zero.
    const at = look.x + look.step * (unit.isFoe ? -64 : 64) + Math.sin(look.shake * 30) * look.shake * 5;
    const wide = unit.isFoe ? foeArt[unit.id]!.size[0] * 0.42 * scale : 30;
    pen.globalAlpha = 0.32 * look.fade;
    pen.fillStyle = '#0a0618';
    pen.beginPath();
    pen.ellipse(at, look.y, wide, 7, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.globalAlpha = look.fade;
    if (unit === this.battle.actor && this.beats.isIdle) {
      pen.strokeStyle = colours.gold;
      pen.lineWidth = 2;
      pen.beginPath();
      pen.ellipse(at, look.y, wide + 6 + Math.sin(this.time * 5) * 2, 10, 0, 0, 2 * Math.PI);
      pen.stroke();
    }
    // The breath only ever lifts the figure. Its negative half is cut to zero, so the feet do not
    // sink below the floor line.
    pen.drawImage(canvas, Math.round(at - x), Math.round(look.y - y - Math.max(0, breath)));
    if (unit.shield > 0) {
      pen.strokeStyle = 'rgba(140,215,255,0.6)';
      pen.lineWidth = 2.5;
      pen.beginPath();
      pen.ellipse(at, look.y - 54, wide + 14, 66, 0, 0, 2 * Math.PI);
      pen.stroke();
    }
    // The fade must not leak into what is drawn next. Heroes and fallen foes stop below: neither
    // gets an aiming mark or a click area on the field.
    pen.globalAlpha = 1;
    if (!unit.isFoe || unit.hp <= 0) return;
    const tall = foeArt[unit.id]!.size[1] * scale;
    const isAimed = this.isWaiting && this.foeAimedAt() === unit;
    if (isAimed) {
      pen.fillStyle = '#ff7a8a';
      const top = look.y - tall - 42 + Math.sin(this.time * 5) * 3;
      pen.beginPath();
      pen.moveTo(at - 7, top - 10);
      pen.lineTo(at + 7, top - 10);
      pen.lineTo(at, top);
      pen.fill();
    }
    this.blocks.hit(
      { x: at - wide - 6, y: look.y - tall - 20, width: wide * 2 + 12, height: tall + 26 },
      `foe${unit.n}`,
      {
        act: () => {
          // The first click on a foe chooses it, and a click on the foe already chosen strikes. A
          // foe that is merely aimed at automatically still needs the choosing click, since target
          // is not set for it. While beats play, a click only chooses.
          if (this.target === unit.n && this.isWaiting) this.act('basic');
          else this.target = unit.n;
        },
        label: `${unit.name}, уровень ${unit.lvl}\n${ENEMIES[unit.id]!.about}`,
      },
    );
  }

  private drawFoeState(unit: Unit, look: Shown): void {
    const { blocks } = this;
    const isBoss = ENEMIES[unit.id]!.boss === true;
    const width = isBoss ? 150 : 64;
    const tall = foeArt[unit.id]!.size[1] * scaleOf(unit);
    // Keeps the bars on the canvas and below the order strip: the icons sit 16 above y, so at the
    // least y of 64 they begin at 48, and the strip ends at 46.
    const [x, y] = [
      Math.round(clamp(look.x - width / 2, 4, 636 - width)),
      Math.round(Math.max(64, look.y - tall - 20)),
    ];
    blocks.bar(x, y, width, 6, look.hp / unit.maxHp, '#f05868');
    if (unit.maxTough > 0) {
      // Endless toughness is drawn as a full bar, because infinity divided by infinity would be
      // NaN.
      const guard = unit.maxTough === Number.POSITIVE_INFINITY ? 1 : unit.tough / unit.maxTough;
      blocks.bar(x, y + 8, width, 3, guard, unit.isBroken ? '#806080' : '#f4f4ff', '#302848');
    }
    const feared = [...unit.weak, ...unit.feared.map(({ elem }) => elem)];
    feared.forEach((elem, index) => void blocks.pen.drawImage(elementIcon(elem), x + index * 15, y - 16));
    const { mind } = ENEMIES[unit.id]!;
    // One heart for each word the foe needs, filled up to the number understood. They are set
    // against the right end of the bar: with three needs and a width of 64 they start at 31, 42
    // and 53.
    mind?.need.forEach(
      (_, index) =>
        void blocks.text(index < unit.understood ? '♥' : '♡', x + width - 11 * (mind.need.length - index), y - 4, {
          size: 12,
          colour: '#ff9ac0',
        }),
    );
    if (unit.burns.length)
      blocks.text(`${ELEMENTS[unit.burns[0]!.elem].burn}`, x + width + 4, y + 6, {
        size: 9,
        colour: ELEMENTS[unit.burns[0]!.elem].col,
      });
  }

  private drawOrder(): void {
    const { blocks, battle } = this;
    fillBox(blocks.pen, 'rgba(14,10,34,0.72)', 4, 4, 342, 42);
    // Eight heads, 42 apart, just fit: the last begins at 8 + 7 * 42 = 302 and ends at 334, inside
    // a strip that ends at 346. The first, whose turn it is, is larger and framed in gold.
    battle.order(8).forEach((unit, index) => {
      const size = index === 0 ? 36 : 32;
      const x = 8 + index * 42;
      fillBox(blocks.pen, unit.isFoe ? '#5a2038' : '#24407a', x, 7, size, size);
      blocks.pen.drawImage(headPicture(unit.id, size, unit.isFoe), x, 7);
      blocks.bevel(
        x,
        7,
        size,
        size,
        index === 0 ? colours.gold : unit.isFoe ? '#f07a8a' : '#88a8f0',
        undefined,
        index === 0 ? 2 : 1,
      );
    });
    const { fh } = battle.opts;
    // The round count goes before the wave count, and a fight with a single wave shows neither.
    // Waves are counted from 0 in the rules and from 1 here.
    const text = fh
      ? `Круг ${battle.clock.cycle} из ${fh.budget}`
      : battle.waves.length > 1
        ? `Волна ${battle.wave + 1} из ${battle.waves.length}`
        : '';
    if (text) blocks.text(text, 354, 22, { bold: true });
  }

  private drawBubble({ who, text }: { who: number; text: string }): void {
    const { blocks } = this;
    const { x } = this.play.look(who);
    const width = Math.min(300, blocks.measure(text, { size: 13 }) + 24);
    const height = blocks.wrapHeight(text, width - 22, { size: 13 }) + 16;
    const left = clamp(x - width / 2 - 60, 6, 634 - width);
    const top = 92;
    blocks.pen.fillStyle = '#fffaf0';
    blocks.pen.beginPath();
    blocks.pen.roundRect(left, top, width, height, 9);
    blocks.pen.fill();
    blocks.pen.beginPath();
    // The foot of the tail is held within the bubble while its tip follows the speaker. With x at
    // 100 and a width of 300 the bubble is pushed right to 6, and the tail still points to 90.
    blocks.pen.moveTo(clamp(x - 24, left + 10, left + width - 24), top + height - 1);
    blocks.pen.lineTo(clamp(x - 8, left + 24, left + width - 10), top + height - 1);
    blocks.pen.lineTo(x - 10, top + height + 13);
    blocks.pen.fill();
    blocks.wrap(text, left + 11, top + 19, width - 22, { size: 13, colour: '#2a1c3a', shadow: false });
  }

  private drawPanel(): void {
    const { blocks, battle, host } = this;
    blocks.panel(0, floorAt, 640, 128);
    // Each card is 88 wide and they stand 92 apart, so four of them end at 372, just before the
    // buttons at 382.
    battle.heroes.forEach((unit, index) => void this.drawHero(unit, 8 + index * 92, floorAt + 8));
    const x = 382;
    // Stricter than the getter: under auto play the move buttons stay disabled even in a moment of
    // waiting.
    const isWaiting = this.isWaiting && !host.isAuto;
    for (let point = 0; point < mostPoints; point++) {
      blocks.pen.fillStyle = point < battle.points ? '#a8e8ff' : '#2c2450';
      blocks.pen.beginPath();
      blocks.pen.arc(x + 9 + point * 17, floorAt + 16, 6, 0, 2 * Math.PI);
      blocks.pen.fill();
    }
    blocks.text('очки навыка', x + 92, floorAt + 20, { size: 10, colour: colours.dim });
    const { actor } = battle;
    // The talk menu takes the place of all the buttons below, including auto and speed, until a
    // word is said or the menu is closed.
    if (this.isTalking && actor?.kit) {
      this.drawTalk(actor, x);
      return;
    }
    const kit = actor?.kit;
    const wide = 122;
    blocks.button(x, floorAt + 28, wide, 27, kit?.basic.name ?? '…', 'basic', {
      isDisabled: !isWaiting,
      isMain: true,
      act: () => this.act('basic'),
      label: kit && describe(kit.basic, kit),
    });
    blocks.button(x + wide + 4, floorAt + 28, wide, 27, kit?.skill.name ?? '…', 'skill', {
      isDisabled: !isWaiting || battle.points < 1,
      act: () => this.act('skill'),
      label: kit && `Тратит очко навыка.\n${describe(kit.skill, kit)}`,
    });
    blocks.button(x, floorAt + 59, 80, 24, 'Говорить', 'talk', {
      isDisabled: !isWaiting || battle.opts.noContact === true,
      act: () => void (this.isTalking = true),
      label: 'Не всё решается ручкой от чемодана.',
    });
    blocks.button(x + 84, floorAt + 59, 74, 24, 'Уйти', 'flee', {
      isDisabled: !isWaiting || battle.opts.noFlee === true,
      act: () => this.flee(),
    });
    blocks.button(x + 162, floorAt + 59, 44, 24, host.isAuto ? 'сам ✓' : 'сам', 'auto', {
      act: () => void (host.isAuto = !host.isAuto),
      isActive: host.isAuto,
      label: 'Отряд решает сам. Разговаривать он не умеет.',
    });
    blocks.button(x + 210, floorAt + 59, 38, 24, `×${host.speed}`, 'speed', {
      act: () => void (host.speed = host.speed === 1 ? 2 : host.speed === 2 ? 4 : 1),
      label: 'Насколько быстро всё происходит.',
    });
    const [fusion] = isWaiting ? battle.availableFusions() : [];
    if (fusion)
      blocks.button(x, floorAt + 88, 248, 26, `Вдвоём: ${fusion.name}`, 'fusion', {
        isActive: Math.sin(this.time * 6) > 0,
        act: () => this.fuse(),
      });
    else blocks.text(this.hintText(), x, floorAt + 104, { size: 10, colour: colours.dim, most: 248 });
  }

  /**
   * One line of advice, the most pressing first: a word nobody here can say, a ready ult as long
   * as none has been used in this fight, a broken guard, and last what the foe fears.
   */
  private hintText(): string {
    const foe = this.foeAimedAt();
    const { actor } = this.battle;
    if (!foe || !actor || !this.isWaiting) return '';
    const missing = this.missingVoice(foe);
    if (missing) return missing;
    const ready = this.tally.ults === 0 && this.battle.heroes.find((hero) => this.battle.ultReady(hero));
    if (ready) return `«${ready.kit!.ult.name}» готово: R или портрет`;
    if (foe.isBroken) return `${foe.name}: защиты нет, бейте`;
    return `${foe.name} боится: ${foe.weak.map((elem) => ELEMENTS[elem].what).join(', ')}`;
  }

  /** When nobody here knows the word that somebody waits for, one is told who does. */
  private missingVoice({ id, understood, turns }: Unit): string {
    // The next word the foe waits for: with one understood it is need[1]. It is undefined when the
    // foe has no mind or has heard everything, and then there is nothing to tell.
    const tag = ENEMIES[id]!.mind?.need[understood];
    const knows = (who: string) => this.host.game.kitOf(who).contact.some((one) => one.tag === tag);
    // Stays silent for the foe's first turns and whenever a living hero knows the word. The search
    // through the roster below can therefore only find someone who is not among the living heroes
    // here.
    if (!tag || turns < 3 || this.battle.living.some((hero) => knows(hero.id))) return '';
    const other = Object.keys(this.host.game.state.roster).find(knows);
    return other
      ? `Тут нужен другой голос: ${this.host.game.kitOf(other).name}. Можно уйти и вернуться`
      : 'Этого из ваших никто не скажет. Остаётся бить';
  }

  /**
   * Lists the actor's words in place of the usual buttons. The caller has made sure that the actor
   * has a kit.
   */
  private drawTalk(actor: Unit, x: number): void {
    const { blocks } = this;
    const foe = this.foeAimedAt();
    actor.kit!.contact.forEach(({ name, tag }, index) => {
      const family = foe && ENEMIES[foe.id]!.g[0];
      const isKnown = this.host.game.state.flags[`said_${family}_${tag}`];
      const mood = foe && isKnown && !ENEMIES[foe.id]!.mind ? ` (${moodWords[reactionOf(foe.id, tag) ?? 'none']})` : '';
      blocks.button(x, floorAt + 28 + index * 29, 248, 26, name + mood, `say${tag}`, {
        isMain: index === 0,
        act: () => this.talk(tag),
        label: TAGS[tag],
      });
    });
    // A third word is drawn from 58 to 84 below its first row's base and would lie over this
    // button, so it appears only with fewer than three. Escape and KeyC close the menu in either
    // case.
    if (actor.kit!.contact.length < 3)
      blocks.button(x, floorAt + 88, 120, 24, 'Передумать', 'untalk', { act: () => void (this.isTalking = false) });
  }

  private drawHero(unit: Unit, x: number, y: number): void {
    const { blocks, battle } = this;
    const isReady = battle.ultReady(unit);
    const isActor = unit === battle.actor;
    fillBox(blocks.pen, isActor ? '#4a3c90' : '#221b48', x, y, 88, 112);
    blocks.pen.globalAlpha = unit.hp > 0 ? 1 : 0.35;
    blocks.pen.drawImage(headPicture(unit.id, 52), x + 18, y + 4);
    blocks.pen.globalAlpha = 1;
    blocks.bevel(x, y, 88, 112, isReady ? colours.gold : isActor ? '#b8a0ff' : '#4a3f80', undefined, isReady ? 2 : 1);
    blocks.pen.drawImage(elementIcon(unit.elem), x + 4, y + 4);
    blocks.text(unit.name, x + 44, y + 68, { align: 'center', bold: true, size: 11, most: 82 });
    // The bar and the number follow the beats, so health drops when the blow is seen. The energy
    // and the dimming of the portrait come straight from the rules and may change earlier.
    const { hp } = this.play.look(unit.n);
    blocks.bar(x + 6, y + 74, 76, 7, hp / unit.maxHp, hp / unit.maxHp > 0.35 ? '#60d888' : '#f0a050');
    blocks.text(`${hp}`, x + 44, y + 81, { align: 'center', size: 9 });
    blocks.bar(x + 6, y + 88, 76, 4, unit.energy / unit.energyMax, isReady ? '#ffe070' : '#9a78f0');
    const pulse = isReady && Math.sin(this.time * 6 + unit.n) > 0;
    // Until the ult is ready its place shows the energy, rounded down so that 100% is not promised
    // early: 199 of 200 gives 99%.
    if (isReady)
      blocks.text(unit.kit!.ult.name, x + 44, y + 105, {
        align: 'center',
        bold: true,
        size: 9,
        colour: pulse ? '#fff8c0' : colours.gold,
        most: 82,
      });
    else
      blocks.text(`${Math.floor((unit.energy / unit.energyMax) * 100)}%`, x + 44, y + 105, {
        align: 'center',
        size: 9,
        colour: colours.dim,
      });
    const index = battle.heroes.indexOf(unit);
    // The whole card is the ult button. Its label counts from 1 to match the digit keys, while ult
    // takes the index from 0.
    blocks.hit({ x, y, width: 88, height: 112 }, `hero${unit.n}`, {
      act: () => this.ult(index),
      isDisabled: !isReady || !this.isWaiting,
      label: `${unit.kit!.ult.name} (${index + 1})\n${describe(unit.kit!.ult, unit.kit!)}`,
    });
  }

  private drawLesson({ title, text, at: [x, y, width, height] }: BattleLesson): void {
    const { blocks } = this;
    blocks.pen.fillStyle = 'rgba(8,4,24,0.62)';
    blocks.pen.beginPath();
    blocks.pen.rect(0, 0, 640, 480);
    blocks.pen.rect(x, y, width, height);
    // Under the even-odd rule the smaller rectangle inside the larger one is left unfilled, which
    // makes the bright window in the dimming.
    blocks.pen.fill('evenodd');
    blocks.bevel(x, y, width, height, colours.gold, undefined, 2);
    // Covers the whole canvas, so a click anywhere outside the button closes the lesson too.
    blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'lesson', { act: () => void (this.lesson = undefined) });
    blocks.panel(130, 262, 380, 118, { name: title });
    blocks.wrap(text, 150, 308, 340);
    blocks.button(270, 350, 100, 24, 'Понятно', 'understood', {
      isMain: true,
      act: () => void (this.lesson = undefined),
    });
  }
}
