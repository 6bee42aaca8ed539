/*
 * Runs the training room around a fight: it steers the partner, keeps both fighters supplied with
 * health, and judges what the player does. Each step logs inputs, refills health, and then asks
 * either the current lesson or the move drill whether something has been achieved; a finished
 * lesson is saved and leads to the next, and after the last one the drill takes over. The hit,
 * block and throw handlers work out numbers and a verdict, which draw shows later. The chosen
 * dummy is shared state: the menu and the lessons both set it, and dummyBits and step read it.
 */
import { B, bitsOf, D, F, K3, P1, P2, U } from '../rules/core.ts';
import type { Fighter } from '../rules/fighter.ts';
import { blockStun, hitStun } from '../rules/hits.ts';
import type { Event } from '../rules/match.ts';
import type { Move } from '../rules/moves.ts';
import type { Pen } from './canvas.ts';
import { cmdText, inputText } from './commands.ts';
import type { FightScreen } from './fight.ts';
import { labels } from './key-text.ts';
import { LESSONS, type Lesson } from './lessons.ts';
import type { Choice } from './menu-list.ts';

export type Dummy = 'stand' | 'crouch' | 'jump' | 'guard' | 'rguard' | 'p2' | 'fight' | 'hands' | 'feet' | 'slow';
/**
 * The order here is the order in which the menu turns through the partners.
 */
const dummies: readonly (readonly [Dummy, string])[] = [
  ['stand', 'стоит'],
  ['crouch', 'сидит в защите'],
  ['jump', 'прыгает'],
  ['guard', 'защищается'],
  ['rguard', 'угадывает низ'],
  ['hands', 'бьёт руками'],
  ['feet', 'бьёт по ногам'],
  ['slow', 'бьёт снизу вверх'],
  ['fight', 'дерётся'],
  ['p2', 'второй игрок'],
];

type HitEvent = Extract<Event, { type: 'hit' }>;
type BlockEvent = Extract<Event, { type: 'block' | 'parry' }>;

/** A room in which nobody loses: a partner who does as he is told, and an explanation of what just happened. */
export class Practice {
  dummy: Dummy;
  /** Which move is drilled, how often it has worked, and for how long that is shown. */
  drill: { i: number; ok: number; t: number } | null;
  lesson: Lesson | undefined;
  lessonAt = -1;
  /** How often the deed of the lesson has been done. */
  done = 0;
  private doneT = 0;
  private readonly fight: FightScreen;
  /**
   * One list per side, newest first; n counts for how many frames the same bits were held.
   */
  private readonly log: [{ bits: number; n: number }[], { bits: number; n: number }[]] = [[], []];
  /**
   * The guess of 'rguard': coin is its outcome, wasLow says that it has been made for the attack
   * in progress.
   */
  private coin = false;
  private wasLow = false;
  /**
   * Frames in a row in which neither fighter was busy or hurt.
   */
  private refill = 0;
  private lastDmg = 0;
  private comboDmg = 0;
  private comboHits = 0;
  private verdict = '';
  private last: { move: Move; adv: number; what: string } | null = null;
  private list: Move[] | undefined;

  constructor(fight: FightScreen, dummy: Dummy, isDrill = false) {
    this.fight = fight;
    this.dummy = dummy;
    this.drill = isDrill ? { i: 0, ok: 0, t: 0 } : null;
    if (isDrill) this.begin(Math.min(fight.ui.save.lessons, LESSONS.length));
  }

  /** Lessons come first; whoever has passed them drills his own moves, one after the other. */
  private begin(at: number): void {
    // An index equal to LESSONS.length is allowed: it finds no lesson, and a missing lesson is
    // what lets the drill of moves run.
    this.lessonAt = at;
    this.lesson = LESSONS[at];
    this.done = 0;
    if (this.lesson) this.dummy = this.lesson.dummy;
    else if (this.dummy === 'fight') this.dummy = 'stand';
  }

  choices(): Choice[] {
    const name = () => dummies.find(([id]) => id === this.dummy)![1];
    const turn = (way: number) => {
      const at = dummies.findIndex(([id]) => id === this.dummy);
      // Adding the length keeps the index from going negative: from 0 one step back is (0 - 1 +
      // 10) % 10 = 9, the last partner.
      this.dummy = dummies[(at + way + dummies.length) % dummies.length]![0];
    };
    return [
      { label: 'Партнёр', value: name, change: turn },
      {
        label: 'Уроки',
        value: () => (this.drill ? (this.lesson ? `${this.lessonAt + 1} из ${LESSONS.length}` : 'свои приёмы') : 'нет'),
        change: (way) => {
          // If training is off, either direction starts at the first lesson. Going back from the
          // first gives -1, which switches training off, and going past the last stays at the
          // player's own moves.
          const at = this.drill ? this.lessonAt + way : 0;
          this.drill = at < 0 ? null : { i: 0, ok: 0, t: 0 };
          this.begin(Math.min(LESSONS.length, at));
          if (at < 0) this.lesson = undefined;
        },
      },
    ];
  }

  // ── The partner ──

  dummyBits(f: Fighter): number {
    const { match, ui } = this.fight;
    const { opp } = f;
    const isLow = opp?.state === 'move' && opp.move?.l === 'l';
    if (opp?.state !== 'move') this.wasLow = false;
    switch (this.dummy) {
      case 'crouch':
        return D | B;
      case 'jump':
        // Up is held for 3 frames out of every 50, then let go, so that each jump is a fresh
        // press.
        return match.frame % 50 < 3 ? U : 0;
      case 'guard':
        return isLow ? D | B : B;
      case 'rguard':
        // The guess is made once, at the first frame of a low attack, and kept until the opponent
        // leaves the 'move' state. A new throw of the coin each frame would make the guard flicker
        // between high and low.
        if (isLow && !this.wasLow) {
          this.coin = Math.random() < 0.5;
          this.wasLow = true;
        }
        return this.wasLow && this.coin ? D | B : B;
      case 'p2':
        return match.relInput(f.idx, ui.bitsFor(1, false));
      case 'hands':
      case 'feet':
      case 'slow': {
        // Somebody who teaches guarding comes close, and strikes about once a second.
        if (f.distOpp() > 0.95) return F;
        // A cycle of 70 frames, with the button down in the first 3. Hands alternate over 140
        // frames: frame 2 gives P1, frame 72 gives P2.
        const beat = match.frame % 70;
        if (this.dummy === 'hands') return beat < 3 ? (match.frame % 140 < 70 ? P1 : P2) : 0;
        if (this.dummy === 'slow') return beat < 3 ? D | F | P2 : 0;
        // Down alone comes first, for frames 0 to 2, and the kick joins it in frames 3 to 5, so he
        // is already crouching when he kicks.
        return beat < 3 ? D : beat < 6 ? D | K3 : 0;
      }
      case 'fight':
        return this.fight.brains[1]!.think(match, f);
      default:
        return 0;
    }
  }

  /** What somebody can learn by heart, his own moves first. */
  drillList(): Move[] {
    if (this.list) return this.list;
    const f = this.fight.match.fs[0]!;
    const own = new Set(f.def.moves.map(({ id }) => id));
    // Only moves with a command qualify: those with no requirement, apart from getup moves and
    // 'ram', and those that require 'ws'.
    const plain = f.ms.list.filter(
      (move) => move.c && ((!move.getup && move.id !== 'ram' && move.p.req === '') || move.p.req === 'ws'),
    );
    // Built once and kept, so drill.i means the same move for as long as this room exists.
    this.list = [...plain.filter(({ id }) => own.has(id)), ...plain.filter(({ id }) => !own.has(id))];
    return this.list;
  }

  // ── What happens ──

  step(): void {
    const { match, ui } = this.fight;
    // Set anew each frame, because the menu or a lesson may have changed the partner in between.
    match.fs[1]!.isOpen = this.dummy === 'stand' || this.dummy === 'jump';
    match.fs[1]!.isRooted = this.dummy === 'guard' || this.dummy === 'rguard';
    const [one, other] = match.fs as [Fighter, Fighter];
    for (const [at, f] of match.fs.entries()) {
      // The player's bits come from the keys, the partner's from his recorded input, so the log
      // also shows what dummyBits made him do.
      const bits = at === 0 ? match.relInput(0, ui.bitsFor(0, this.dummy !== 'p2')) : f.hist.at(0).held | bitsOf(f.dir);
      const list = this.log[at as 0 | 1];
      // An unchanged input lengthens the newest entry, up to 99; a change starts a new one.
      if (list[0]?.bits === bits) list[0].n = Math.min(99, list[0].n + 1);
      else list.unshift({ bits, n: 1 });
      if (list.length > 15) list.pop();
    }
    const isQuiet = [one, other].every(
      ({ state }) => !['hit', 'air', 'down', 'thrown', 'crumple', 'ko', 'move'].includes(state),
    );
    this.refill = isQuiet ? this.refill + 1 : 0;
    // Health returns from the 41st quiet frame on, 2 points a frame. Any blow or attack sets the
    // count back to zero, so a combo's damage stays visible while it runs.
    if (this.refill > 40) for (const f of match.fs) f.hp = Math.min(f.maxHp, f.hp + 2);
    // The floor of 60 is not applied during a throw, but on the first step after the fighter has
    // left that state.
    for (const f of match.fs) if (f.hp < 60 && f.state !== 'thrown') f.hp = 60;
    // This must precede watchLesson, which looks away while doneT runs: when the time is up, the
    // next lesson is already in place and is watched in the same step.
    if (this.doneT > 0 && --this.doneT === 0) this.next();
    if (this.drill && this.drill.t > 0) this.drill.t--;
    this.watchLesson(one, other);
    this.watchDrill(one);
  }

  private seen = '';
  private watchLesson(one: Fighter, other: Fighter): void {
    const { lesson } = this;
    if (!lesson || this.doneT > 0) return;
    const now = lesson.watch(one, other, this.fight.match);
    // The watch may report the same deed for many frames. Only a change to a new non-empty answer
    // counts, so a deed that lasts is counted once.
    if (now && now !== this.seen) this.count(lesson.times);
    this.seen = now;
  }
  private count(times: number): void {
    this.done++;
    this.fight.ui.audio.play('pick');
    if (this.done < times) return;
    // The success stays on show for 70 frames, during which nothing more is counted; then step
    // calls next.
    this.doneT = 70;
    this.fight.ui.audio.play('unlock');
  }
  private next(): void {
    const { ui } = this.fight;
    // The maximum keeps progress when an old lesson is repeated: finishing the second with 5 saved
    // leaves 5.
    ui.save.lessons = Math.max(ui.save.lessons, this.lessonAt + 1);
    ui.persist();
    this.begin(this.lessonAt + 1);
  }

  private serial = 0;
  private watchDrill({ lastAction, moveSerial }: Fighter): void {
    const { drill } = this;
    // moveSerial tells two uses of the same move apart, which lastAction alone could not.
    if (!drill || this.lesson || moveSerial === this.serial) return;
    this.serial = moveSerial;
    const list = this.drillList();
    // A wrong move costs nothing: the successes so far are kept.
    if (lastAction !== list[drill.i]?.id) return;
    drill.ok++;
    drill.t = 40;
    this.fight.ui.audio.play('pick');
    if (drill.ok < 3) return;
    drill.ok = 0;
    // After three successes comes the next move, and after the last one the first again.
    drill.i = (drill.i + 1) % list.length;
  }

  onHit({ a, m, damage, combo }: HitEvent): void {
    if (a.idx !== 0) return;
    this.lastDmg = damage;
    this.comboDmg = a.combo.dmg;
    this.comboHits = combo;
    this.tellAdvantage(m, hitStun(m.d), 'попал');
    // Must come after tellAdvantage, which writes a verdict of its own that this one replaces.
    if (m.fx && m.fx !== 'S') this.verdict = 'Соперник падает: он не ответит, у вас есть время.';
  }
  onBlock({ a, m }: BlockEvent): void {
    if (a.idx === 0) this.tellAdvantage(m, blockStun(m.d), 'в блок');
  }
  onThrow(damage: number): void {
    this.lastDmg = damage;
    this.comboDmg = damage;
    this.comboHits = 1;
    this.verdict = 'Бросок блоком не держится. Из него вырываются кнопкой.';
    // A throw has no frame advantage to show, so draw falls back to its invitation in the first
    // row.
    this.last = null;
  }

  private tellAdvantage(move: Move, stun: number, what: string): void {
    // The stun of the other minus the frames the attacker still has to go after his start-up. With
    // st 10 and total 30 that is 20 frames, so a stun of 25 gives +5 and a stun of 12 gives -8.
    const adv = stun - (move.total - move.st);
    this.last = { move, adv, what };
    if (adv >= 3) this.verdict = 'Вы свободны раньше него: бейте ещё.';
    else if (adv > -6) this.verdict = 'Почти поровну: бьёт тот, кто решился первым.';
    else if (adv > -11) this.verdict = 'Он свободен раньше вас: теперь защищайтесь.';
    else this.verdict = 'Он успеет ударить, пока вы ещё стоите открытым.';
  }

  // ── Drawing ──

  draw(g: Pen): void {
    const { ui, match } = this.fight;
    const { W, H, S } = ui;
    const keys = [labels(ui.save.keys.p1), labels(ui.save.keys.p2)];
    this.log.forEach((list, at) => {
      // One entry fewer than is kept; the newest stands on top in full white.
      list.slice(0, 14).forEach(({ bits, n }, row) => {
        const x = at ? W - 14 * S : 14 * S;
        ui.text(
          {
            text: `${inputText(bits, keys[at])}  ${n}`,
            x,
            y: (100 + row * 17) * S,
            size: 12.5 * S,
            color: row ? 'rgba(255,255,255,0.62)' : '#ffffff',
          },
          { align: at ? 'right' : 'left', outline: 3 * S },
        );
      });
    });
    const box = { x: W / 2 - 236 * S, y: H - 96 * S, w: 472 * S, h: 84 * S };
    ui.panel(box, { cut: 8, lw: 1.5 });
    const { last } = this;
    const line = (text: string, row: number, color = '#fff0d8', size = 12.5) =>
      ui.text(
        { text, x: box.x + 14 * S, y: box.y + (20 + row * 18) * S, size: size * S, color },
        { most: box.w - 28 * S },
      );
    if (last) {
      const { move, adv, what } = last;
      line(`«${move.name}», ${what}. Начало ${move.st}, держится ${move.act}, отход ${move.rec} кадров.`, 0);
      line(`После него: ${adv > 0 ? '+' : ''}${adv} кадров.`, 1, adv >= 0 ? '#90f0a0' : '#ff9a80');
    } else line('Ударьте: здесь будет написано, что произошло. 60 кадров это секунда.', 0);
    line(this.verdict, 2, '#ffd890');
    line(`Урон ${this.lastDmg}   ·   подряд ${this.comboHits}, вместе ${this.comboDmg}`, 3, '#c8d8e8', 11.5);
    if (this.drill) this.drawTask(g, W, S, match.fs[0]!);
  }

  /**
   * Called only while a drill exists, which the assertions on drill rely on. A lesson takes
   * precedence and returns before the move is drawn.
   */
  private drawTask(_g: Pen, W: number, S: number, f: Fighter): void {
    const { ui } = this.fight;
    const { lesson, drill } = this;
    const box = { x: 96 * S, y: 76 * S, w: W - 192 * S, h: (lesson ? 74 : 60) * S };
    // The frame turns green for as long as a success is being celebrated.
    ui.panel(box, { stroke: this.doneT > 0 || drill!.t > 0 ? '#60f080' : '#e0942a' });
    if (lesson) {
      ui.text(
        {
          text: `Урок ${this.lessonAt + 1}. ${lesson.title}`,
          x: box.x + 16 * S,
          y: box.y + 21 * S,
          size: 15 * S,
          color: '#ffcf70',
        },
        { weight: 700 },
      );
      ui.text(
        {
          text: this.doneT > 0 ? 'ЕСТЬ!' : `${this.done} / ${lesson.times}`,
          x: box.x + box.w - 16 * S,
          y: box.y + 21 * S,
          size: 15 * S,
          color: '#90f0a0',
        },
        { weight: 700, align: 'right' },
      );
      ui.wrap({
        text: lesson.text(labels(ui.save.keys.p1), f),
        x: box.x + 16 * S,
        y: box.y + 41 * S,
        width: box.w - 32 * S,
        size: 12.5 * S,
        lh: 17 * S,
      });
      return;
    }
    const move = this.drillList()[drill!.i]!;
    ui.text(
      { text: `${move.name}`, x: box.x + 16 * S, y: box.y + 25 * S, size: 16 * S, color: '#ffcf70' },
      { weight: 700 },
    );
    ui.text(
      { text: `${drill!.ok} / 3`, x: box.x + box.w - 16 * S, y: box.y + 25 * S, size: 15 * S, color: '#90f0a0' },
      { weight: 700, align: 'right' },
    );
    ui.text({
      text: cmdText(move.c, f.sd, labels(ui.save.keys.p1)),
      x: box.x + 16 * S,
      y: box.y + 48 * S,
      size: 16 * S,
    });
  }
}
