/*
 * Decides which screen follows which, from the menu through choosing, fighting and the end of each
 * mode. Screens are opened by name and receive callbacks, and those callbacks carry the choice or
 * the result on to the next method. A ladder is written into the save before its fight and again
 * after it, so it can be taken up later, and the save holds one such run at a time. Team fights
 * carry their state in an object passed from fight to fight, while practice and fights between two
 * people keep nothing.
 */
import { ROSTER } from '../roster/roster.ts';
import type { FighterDef } from '../rules/definition.ts';
import { Ladder, type LadderKind } from '../rules/ladder.ts';
import { addRecord, isLocked, onArcadeClear, type Unlock } from '../rules/save.ts';
import { Team } from '../rules/team.ts';
import { STAGE } from '../view/stage-table.ts';
import type { Contender, FightArgs, FightEnd } from './fight.ts';
import { halvesText, keyText } from './key-text.ts';
import type { UI } from './ui.ts';

export interface Pick {
  def: FighterDef;
  costume: number;
}
const titles: Readonly<Record<LadderKind, string>> = { arcade: 'АРКАДА', ta: 'НА ВРЕМЯ', survival: 'ВЫЖИВАНИЕ' };
/**
 * Counts 60 frames to the second: 3725 frames are 62.08 seconds and become `1:02.08`. The padding
 * keeps two digits before the point.
 */
export const timeText = (frames: number) => {
  const seconds = frames / 60;
  const rest = (seconds % 60).toFixed(2).padStart(5, '0');
  return `${Math.floor(seconds / 60)}:${rest}`;
};
/**
 * An id that is not in the roster gives its first fighter, so callers need not check for a gap.
 */
export const fighterOf = (id: string): FighterDef => ROSTER.find((def) => def.id === id) ?? ROSTER[0]!;
/**
 * A fight broken off is lost if the player's own health is already at zero. One that was finished
 * is lost unless side 0 has won, so a draw is a loss too.
 */
const isBeaten = ({ winner, hp, quit }: FightEnd) => (quit ? !hp[0] : winner !== 0);
const modeNames: Readonly<Record<string, string>> = {
  theater: 'Театр концовок',
  force: 'Пять этажей',
  ball: 'Пляжный мяч',
};

/** Leads from the menu through the screens of each mode. */
export class Flow {
  private readonly ui: UI;
  /**
   * The row of the menu to return to.
   */
  private menuAt = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * An id without a branch of its own is taken as the name of a screen and opened directly.
   */
  start(id: string, menuAt = 0): void {
    this.menuAt = menuAt;
    if (id === 'continue') this.goOn();
    else if (id === 'arcade' || id === 'ta' || id === 'survival') this.ladderBegin(id);
    else if (id === 'vs') this.versus();
    else if (id === 'team')
      this.ui.go('teamsize', {
        onBack: this.back,
        onDone: (size: number, isCpu: boolean) => this.teamSelect(size, isCpu),
      });
    else if (id === 'practice') this.practiceSelect();
    else if (id === 'force') this.forceSelect();
    else if (id === 'ball') this.ballSelect();
    else this.ui.go(id, { onBack: this.back });
  }

  /**
   * An arrow function in a field, so that it can be handed over as a callback without losing
   * `this`.
   */
  readonly back = (): void => this.ui.go('menu', { at: this.menuAt });

  selectableFighters(): FighterDef[] {
    return ROSTER.filter(({ id }) => !isLocked(this.ui.save, id));
  }
  private randomCostume({ costumes }: FighterDef): number {
    // Chooses among the first two costumes; the third is something to be won.
    return Math.floor(Math.random() * Math.min(2, costumes.length));
  }

  demo(): void {
    const pool = this.selectableFighters().filter(({ boss }) => !boss);
    const draw = () => Math.floor(Math.random() * pool.length);
    const one = draw();
    let other = draw();
    // Two equal draws would set a fighter against himself, so the next in the list steps in, and
    // after the last comes the first.
    if (other === one) other = (one + 1) % pool.length;
    const [a, b] = [pool[one]!, pool[other]!];
    this.ui.go('fight', {
      mode: 'demo',
      stage: b.stage,
      rounds: 1,
      time: 40,
      p: [
        { def: a, costume: 0, human: false, level: 3 },
        { def: b, costume: 1, human: false, level: 3 },
      ],
      // The outcome of a demo does not matter, so it is ignored.
      onEnd: () => this.ui.go('title'),
    } satisfies FightArgs);
  }

  // ── Ladders ──

  /** Only one ladder is kept: who has come somewhere on it is asked before he begins another. */
  private ladderBegin(kind: LadderKind): void {
    const { run } = this.ui.save;
    const { unfinished } = this;
    // A run still on its first stage has nothing to lose and is replaced without asking.
    if (run && unfinished && run.stage > 0)
      this.ui.ask(`${unfinished} Новый бой сотрёт эту запись. Начать?`, () => this.ladderSelect(kind));
    else this.ladderSelect(kind);
  }

  private ladderSelect(kind: LadderKind): void {
    const { ui } = this;
    ui.go('select', {
      players: 1,
      title: titles[kind],
      sub: 'Выберите бойца',
      onBack: this.back,
      onDone: (pick: Pick) => {
        const { save } = ui;
        // Must come before the new ladder is stored: it enters the wins of an old survival run in
        // the table, and ladderVs() then overwrites that run.
        this.bank();
        const ladder = new Ladder(kind, pick.def.id, save, Date.now() >>> 0, ROSTER);
        save.plays[pick.def.id] = (save.plays[pick.def.id] ?? 0) + 1;
        ui.persist();
        this.ladderVs(ladder, pick);
      },
    });
  }

  /** What stands on the first row of the menu, while there is a ladder to go on with. */
  get unfinished(): string | undefined {
    const { run } = this.ui.save;
    // A run whose fighter is not in the roster is not offered.
    if (!run || !ROSTER.some(({ id }) => id === run.id)) return undefined;
    const title = { arcade: 'Аркада', ta: 'На время', survival: 'Выживание' }[run.kind];
    // Stages are counted from 0 and shown from 1.
    return `${title}: ${fighterOf(run.id).name}, ${run.kind === 'survival' ? `побед ${run.wins}` : `этап ${run.stage + 1}`}.`;
  }
  private goOn(): void {
    const { run } = this.ui.save;
    // Rebuilds the ladder from its record and leads to the next opponent, without choosing a
    // fighter again.
    if (run) this.ladderVs(Ladder.restore(run, this.ui.save, ROSTER), { def: fighterOf(run.id), costume: run.costume });
  }
  /** Nobody stands on a ladder any more. */
  private leaveLadder(): void {
    this.ui.save.run = null;
    this.ui.persist();
  }

  private keepLadder(ladder: Ladder, pick: Pick): void {
    this.ui.save.run = ladder.record(pick.costume);
    this.ui.persist();
  }
  /** Somebody closes the window: the fight counts as far as it has come, and the ladder itself stays as it is. */
  private keepFight(ladder: Ladder, pick: Pick, result: FightEnd): void {
    const { save } = this.ui;
    // Counts on a copy made from the record. The fight may still go on, and ladderEnd() will then
    // count it on the real ladder; counting here would do it twice.
    const later = Ladder.restore(ladder.record(pick.costume), save, ROSTER);
    later.count(result);
    this.keepLadder(later, pick);
    // Follows keepLadder(), because bank() reads the run that was just stored.
    if (ladder.kind === 'survival' && isBeaten(result)) this.bank();
  }
  /** Whoever survives no longer has a place in the table, and none on the ladder. */
  private bank(): number {
    const { save } = this.ui;
    const { run } = save;
    // The run is taken out of the save first, so the same wins cannot be entered twice.
    save.run = null;
    const place =
      run?.kind === 'survival' && run.wins > 0 ? addRecord(save, 'surv', { id: run.id, score: run.wins }) : -1;
    this.ui.persist();
    return place;
  }

  /**
   * Stores the ladder before showing the opponent, so whoever leaves here can go on from this
   * stage.
   */
  private ladderVs(ladder: Ladder, pick: Pick): void {
    this.keepLadder(ladder, pick);
    const { boss, finalBoss, sub, id } = ladder.current;
    const def = fighterOf(id);
    const costume =
      def.id === pick.def.id ? (pick.costume + 1) % Math.max(2, def.costumes.length) : this.randomCostume(def);
    const rest = ladder.kind === 'survival' ? '' : ` / ${ladder.list.length}`;
    // The first that applies wins: final boss, then `sub`, then `boss`, and otherwise the plain
    // stage number.
    const top = finalBoss
      ? 'ФИНАЛЬНЫЙ БОЙ'
      : sub
        ? 'ГЛАВА ТУРНИРА'
        : boss
          ? 'ПОСЛЕДНИЙ СТРАЖ'
          : `ЭТАП ${ladder.stage + 1}${rest}`;
    const place = STAGE[def.stage]?.name ?? '';
    const more =
      ladder.kind === 'ta'
        ? `   ·   ${timeText(ladder.frames)}`
        : ladder.kind === 'survival'
          ? `   ·   Побед: ${ladder.wins}`
          : '';
    const rival: Pick = { def, costume };
    this.ui.go('vs', {
      p: [pick, rival],
      top,
      bottom: place + more,
      boss,
      stage: def.stage,
      onDone: () => this.ladderFight(ladder, pick, rival),
    });
  }

  private ladderFight(ladder: Ladder, pick: Pick, rival: Pick): void {
    // The ladder sets the rules of the fight. Survival adds its own: a single round, no intro
    // after the first stage, and health carried over from the fight before.
    const { rounds, time, keepHp, bossDmg } = ladder.matchOpts(this.ui.save);
    const isSurvival = ladder.kind === 'survival';
    this.ui.go('fight', {
      mode: ladder.kind,
      stage: rival.def.stage,
      rounds,
      time,
      keepHp,
      ...(isSurvival && { maxRounds: 1, skipIntro: ladder.stage > 0 }),
      p: [
        { ...pick, human: true, ...(isSurvival && { hp: ladder.hp }) },
        { ...rival, human: false, level: ladder.aiLevel, dmgMul: bossDmg },
      ],
      ...(!isSurvival && {
        // The frames fought in vain are added to the ladder and stored before the fight begins
        // anew, so a restart does not win back time. Survival gets no restart at all.
        restart: (frames: number) => {
          ladder.frames += frames;
          this.keepLadder(ladder, pick);
          this.ladderFight(ladder, pick, rival);
        },
      }),
      keep: (result) => this.keepFight(ladder, pick, result),
      onEnd: (result) => this.ladderEnd(ladder, pick, rival, result),
    } satisfies FightArgs);
  }

  /**
   * Leads on from a ladder fight: back to the menu, to the question whether to continue, to the
   * next opponent, or to the end.
   */
  private ladderEnd(ladder: Ladder, pick: Pick, rival: Pick, result: FightEnd): void {
    const { ui } = this;
    // Has to come first: the checks below and the stored record rely on the ladder having taken in
    // this result.
    ladder.count(result);
    this.keepLadder(ladder, pick);
    // The run stays in the save, so the menu can offer to go on with it.
    if (result.quit) {
      this.back();
      return;
    }
    // A draw ends up here too. Survival is over at once, while the other ladders let the player
    // try the same ladder again.
    if (result.winner !== 0) {
      if (ladder.kind === 'survival') {
        this.survived(ladder, pick);
        return;
      }
      ui.go('continue', {
        pick,
        rival,
        onYes: () => this.ladderVs(ladder, pick),
        onNo: () => {
          this.leaveLadder();
          this.back();
        },
      });
      return;
    }
    if (!ladder.isDone) {
      this.ladderVs(ladder, pick);
      return;
    }
    if (ladder.kind === 'ta') {
      // A finished run must leave the save, or the menu would go on offering it.
      ui.save.run = null;
      // The score is the time in frames. The place counts from 0, and a negative one means that
      // the table has no room for it.
      const place = addRecord(ui.save, 'ta', { id: pick.def.id, score: ladder.frames });
      ui.persist();
      this.message(
        'НА ВРЕМЯ',
        pick.def,
        place < 0
          ? `Пройдено за ${timeText(ladder.frames)}.`
          : `${timeText(ladder.frames)}. Место в таблице: ${place + 1}.`,
        this.back,
      );
      return;
    }
    // Records the clear and answers what it has unlocked, which is told after the ending.
    const events = onArcadeClear(ui.save, pick.def.id);
    ui.save.run = null;
    ui.persist();
    ui.go('ending', { pick, onDone: () => this.tell(events, this.back) });
  }

  private survived(ladder: Ladder, pick: Pick): void {
    // The record was stored by ladderEnd() just before, so the table gets the wins including this
    // fight.
    const place = this.bank();
    this.message(
      'ВЫЖИВАНИЕ',
      pick.def,
      `Побед подряд: ${ladder.wins}.${place >= 0 ? ` Место в таблице: ${place + 1}.` : ''}`,
      this.back,
    );
  }

  private message(title: string, def: FighterDef, text: string, onDone: () => void, sound = 'ok'): void {
    this.ui.go('message', { title, name: def.name, text, def, sound, onDone });
  }

  /** What has been won, one after the other. */
  private tell(events: readonly Unlock[], then: () => void): void {
    // Takes the first and passes the rest on through `next`, so one message opens after another
    // has been closed. With an empty list it goes straight to `then`.
    const [event, ...rest] = events;
    if (!event) {
      then();
      return;
    }
    const next = () => this.tell(rest, then);
    if (event.kind === 'mode') {
      this.ui.go('message', {
        title: 'НОВЫЙ РЕЖИМ!',
        name: modeNames[event.id] ?? event.id,
        text: 'Ищите его в главном меню.',
        sound: 'unlock',
        onDone: next,
      });
      return;
    }
    const def = fighterOf(event.id);
    // A new costume is told just where the fighter has a third one; otherwise the list moves on
    // silently.
    if (event.kind === 'fighter') this.message('НОВЫЙ БОЕЦ!', def, def.bio, next, 'unlock');
    else if (def.costumes.length > 2)
      this.ui.go('message', {
        title: 'НОВЫЙ КОСТЮМ!',
        name: def.name,
        text: `На выборе бойца его надевает клавиша ${keyText(this.ui.save.keys.p1.b4)}.`,
        def,
        costume: 2,
        sound: 'unlock',
        onDone: next,
      });
    else next();
  }

  // ── Two people, teams, practice ──

  private versus(pre?: string): void {
    // `pre` brings back the first player's earlier fighter after a fight or a step back.
    this.ui.go('select', {
      players: 2,
      title: 'БОЙ ВДВОЁМ',
      sub: halvesText(this.ui.save.keys),
      pre,
      onBack: this.back,
      onDone: (one: Pick, other: Pick) => this.pickStage(one, other),
    });
  }

  private pickStage(one: Pick, other: Pick): void {
    this.ui.go('stage', {
      pre: other.def.stage,
      onBack: () => this.versus(one.def.id),
      onDone: (stage: string) => this.versusFight(one, other, stage),
    });
  }

  private versusFight(one: Pick, other: Pick, stage: string): void {
    // Read for each fight, so a rematch follows options that have been changed since.
    const { rounds, time } = this.ui.save.opts;
    this.ui.go('fight', {
      mode: 'vs',
      stage,
      rounds,
      time,
      p: [
        { ...one, human: true },
        { ...other, human: true },
      ],
      restart: () => this.versusFight(one, other, stage),
      // Quitting leads to the menu; a finished fight leads back to the choice for another round.
      onEnd: ({ quit }) => (quit ? this.back() : this.versus(one.def.id)),
    } satisfies FightArgs);
  }

  private teamSelect(size: number, isCpu: boolean): void {
    this.ui.go('teampick', {
      size,
      isCpu,
      onBack: () => this.start('team', this.menuAt),
      onDone: (one: Pick[], other: Pick[]) => this.teamFight(new Team(one, other), isCpu, 0),
    });
  }

  /**
   * `count` is the number of fights before this one, draws included; from the second on the intro
   * is skipped.
   */
  private teamFight(team: Team<Pick>, isCpu: boolean, count: number): void {
    // Whoever stands foremost in the team enters with the health the team has noted for him. The
    // first side is a person in either case, the second unless the machine plays it.
    const side = (at: 0 | 1): Contender => ({
      ...team.cur(at)!,
      human: at === 0 || !isCpu,
      level: this.ui.save.opts.level + 1,
      hp: team.hp[at],
    });
    const p: [Contender, Contender] = [side(0), side(1)];
    this.ui.go('fight', {
      mode: 'team',
      stage: p[1].def.stage,
      rounds: 1,
      time: this.ui.save.opts.time,
      skipIntro: count > 0,
      note: `${team.left(0)} против ${team.left(1)}`,
      p,
      onEnd: ({ winner, hp, maxHp, quit }) => {
        if (quit) return this.back();
        // A draw is not reported to the team, so the same two meet again.
        if (winner < 0) return this.teamFight(team, isCpu, count + 1);
        // Tells the team who has won and with how much health. A negative answer means that
        // neither team is beaten yet, and the next pair is called up.
        const won = team.result(winner as 0 | 1, hp[winner]!, maxHp[winner]!);
        if (won < 0) return this.teamFight(team, isCpu, count + 1);
        const best = team.cur(won as 0 | 1)!;
        const text = `Боёв: ${team.log.length}. Осталось стоять: ${team.left(won as 0 | 1)}.`;
        this.message(
          won === 0 ? 'ПОБЕДИЛА ПЕРВАЯ КОМАНДА' : 'ПОБЕДИЛА ВТОРАЯ КОМАНДА',
          best.def,
          text,
          this.back,
          'unlock',
        );
      },
    } satisfies FightArgs);
  }

  private practiceSelect(): void {
    this.ui.go('select', {
      players: 1,
      cpuPick: true,
      title: 'УЧЕБНЫЙ ЗАЛ',
      sub: 'Вы и тот, кто согласился потерпеть',
      onBack: this.back,
      onDone: (one: Pick, other: Pick) => this.practice(one, other),
    });
  }
  /**
   * The partner is given a brain of level 2, but the practice screen decides what he really does.
   */
  private practice(one: Pick, other: Pick): void {
    this.ui.go('fight', {
      mode: 'practice',
      stage: 'training',
      time: 0,
      rounds: 99,
      skipIntro: true,
      drill: true,
      p: [
        { ...one, human: true },
        { ...other, human: false, level: 2 },
      ],
      // The pause can ask for other fighters; otherwise leaving practice leads to the menu.
      onEnd: ({ charsel }) => (charsel ? this.practiceSelect() : this.back()),
    } satisfies FightArgs);
  }

  // ── The silly ones ──

  private forceSelect(): void {
    this.ui.go('select', {
      players: 1,
      title: 'ПЯТЬ ЭТАЖЕЙ',
      sub: 'Кто пойдёт наверх?',
      onBack: this.back,
      // This screen takes a single choice, where the ball game below takes a pair.
      onDone: (pick: Pick) => this.ui.go('force', { p: pick, onEnd: this.back }),
    });
  }
  private ballSelect(): void {
    this.ui.go('select', {
      players: 1,
      cpuPick: true,
      title: 'ПЛЯЖНЫЙ МЯЧ',
      sub: 'Ваш боец и соперник (игрок 2 может подключиться клавишами)',
      onBack: this.back,
      onDone: (one: Pick, other: Pick) => this.ui.go('ball', { p: [one, other], onEnd: this.back }),
    });
  }
}
