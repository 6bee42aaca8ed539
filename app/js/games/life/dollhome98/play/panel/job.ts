/*
 * Draws the page about the shown person's work or school, one occupation at a time, and offers the
 * actions that go with it. Each draw takes the list of states from the rules and branches to the
 * idle, school or career layout. The career layout goes from title and progress bar to colleagues,
 * the requirements of the next level and a row of buttons. Requirements and branch button both use
 * the branch stored on the job, or the one the rules would pick, so a click on the branch button
 * also changes which requirements are asked for.
 */
import { money } from '../../rules/core.ts';
import * as Jobs from '../../rules/jobs.ts';
import * as Rel from '../../rules/rel.ts';
import { isAtLeast, type JobState, type SchoolState, type Sim } from '../../rules/types.ts';
import { SKILLS } from '../../tables/skills.ts';
import type { UI } from '../../ui.ts';
import { type Board, colourOf, signed, type Tip } from '../board.ts';
import { bar, fit, LIGHT, measure, type Pen, wrap, write } from '../kit.ts';

const DIM = '#b8c8ea';
/**
 * A pair of key and needed amount; the key is either 'friends' or one or more skill ids joined by
 * '|'.
 */
type Req = ReturnType<typeof Jobs.reqsFor>[number];

/** Work and school: how it goes, who is there, and what the next step asks for. */
export class JobPage {
  /**
   * This number only grows. It is reduced to a valid index when drawing, so it survives a change
   * of person or a lost job.
   */
  private jobView = 0;
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number): void {
    const sim = this.ui.shown;
    const states = Jobs.statesOf(sim);
    // With two states a view of 3 picks index 1. With none the index is 0 and the state is
    // undefined, which leads to the idle layout.
    const state = states[this.jobView % Math.max(1, states.length)];
    if (states.length > 1)
      this.board.button(pen, 762, top + 6, 26, 18, {
        icon: 'right',
        tip: () => ({ title: 'Другая работа' }),
        click: () => this.jobView++,
      });
    if (!state) this.drawIdle(pen, top, sim);
    else if (Jobs.isSchool(state)) this.drawSchool(pen, top, sim, state);
    else this.drawCareer(pen, top, sim, state);
  }

  private drawIdle(pen: Pen, top: number, sim: Sim): void {
    const isGrown = isAtLeast(sim, 'teen');
    // The order of the cases decides: someone free is described by the rules first, then a pension
    // is named, then come the grown without work, and last those too young for it.
    const text = sim.free
      ? Jobs.describe(this.ui.game.world, sim) || 'Чем занят, не говорит. Занят.'
      : sim.pension
        ? `На пенсии: §${money(sim.pension)} в день`
        : isGrown
          ? 'Работы нет. Газета сочувствует и печатает вакансии.'
          : 'Рано. Пусть сперва вырастет из ботинок.';
    // Two lines fit, at top + 12 and top + 26; a third would start at top + 40, where the button
    // begins.
    for (const [at, line] of wrap(text, 312, 'bold').entries())
      write(pen, line, 470, top + 12 + at * 14, LIGHT, { face: 'bold' });
    // The newspaper is offered to teens and older, pensioners included, but not to anyone free.
    if (!isGrown || sim.free) return;
    this.board.button(pen, 470, top + 40, 160, 26, {
      icon: 'news',
      label: 'Открыть газету',
      click: () => this.ui.toggle('news'),
    });
    write(pen, 'Ещё вакансии есть в компьютере и у дверей контор.', 470, top + 82, DIM);
  }

  private drawSchool(pen: Pen, top: number, sim: Sim, state: SchoolState): void {
    const { world } = this.ui.game;
    write(pen, 'Школа №1', 470, top + 9, LIGHT, { face: 'bold' });
    const homework = state.homeworkDue ? 'не сделаны' : 'сделаны или не заданы';
    write(pen, `Оценка: ${Jobs.gradeName(state.grade).toLowerCase()}. Уроки ${homework}`, 470, top + 24, DIM);
    // The hover area begins two pixels above the bar and ends level with it.
    this.board.zone(470, top + 36, 310, 14, { tip: () => this.barTip(state) });
    bar(pen, 470, top + 38, 310, 12, state.grade / 100, colourOf(state.grade));
    // A classmate with no relation on record counts as 0 and is then held against the friendship
    // threshold like the rest.
    const friends = Jobs.classmates(world, sim).filter((one) => (Rel.find(world, sim, one)?.v ?? 0) >= Rel.FRIEND);
    const text = friends.length
      ? `Друзья в классе: ${friends.map(({ name }) => name).join(', ')}`
      : 'Друзей в классе пока нет. Есть тот, кто списывает.';
    write(pen, fit(text, 316), 470, top + 62, LIGHT);
    if (state.homeworkDue) write(pen, 'Уроки делают за столом или за компьютером.', 470, top + 80, DIM);
  }

  private barTip(state: SchoolState | JobState): Tip {
    // The check narrows the type, so the code after this return may read perf, which belongs to a
    // job.
    if (Jobs.isSchool(state))
      return {
        icon: 'book',
        title: `Оценка: ${Jobs.gradeName(state.grade)}`,
        text: 'Растёт от уроков, хорошего настроения и тона «Стараться». Падает от прогулов и несделанных уроков.',
        line: `${Math.round(state.grade)} из 100`,
      };
    return {
      icon: 'job',
      title: 'Производительность',
      text: `Полная шкала: повышение и премия в ${Jobs.BONUS_HOURS} ставок, если хватает навыков. Растёт от хорошего настроения и тона работы.`,
      line: `${Math.round(state.perf)} из 100`,
    };
  }

  private drawCareer(pen: Pen, top: number, sim: Sim, job: JobState): void {
    const career = Jobs.def(job);
    const title = `${Jobs.title(sim, job)} (${job.level} из ${Jobs.top(job)})`;
    write(pen, fit(title, 290, 'bold'), 470, top + 9, LIGHT, { face: 'bold' });
    const about = `${career.name}, ${Jobs.hoursText(career)} по будням, §${Jobs.pay(job)}/ч`;
    write(pen, fit(about, 316), 470, top + 22, DIM);
    this.board.zone(470, top + 33, 310, 14, { tip: () => this.barTip(job) });
    bar(pen, 470, top + 34, 310, 12, job.perf / 100, colourOf(job.perf));
    const [above, mates] = this.peopleParts(sim, job);
    write(pen, above, 470, top + 54, LIGHT);
    // The second part starts ten pixels after the measured end of the first, so a long name pushes
    // it to the right.
    write(pen, mates, 480 + measure(above), top + 54, DIM);
    this.drawReqs(pen, top + 72, sim, job);
    this.drawButtons(pen, top + 108, sim, job);
  }

  private peopleParts(sim: Sim, job: JobState): [boss: string, mates: string] {
    const { world } = this.ui.game;
    const boss = Jobs.boss(world, sim, job);
    const mates = Jobs.coworkers(world, sim, job);
    // The relation flags are bits; a colleague without a relation has 0 and so is not counted as
    // met.
    const met = mates.filter((one) => (Rel.find(world, sim, one)?.f ?? 0) & Rel.MET).length;
    return [
      boss ? `Начальник: ${boss.name}, ${signed(Rel.find(world, sim, boss)?.v ?? 0)}` : 'Начальника выше нет',
      `Коллег: ${mates.length}, знакомы ${met}`,
    ];
  }

  // What the next step asks for.

  private reqRows(sim: Sim, job: JobState): Req[] {
    if (job.level >= Jobs.top(job)) return [];
    const career = Jobs.def(job);
    // Only the step onto the fork needs a guess: with branchAt 5 that is a job at level 4. A
    // branch already stored on the job wins, and at other levels without one the rules are given
    // null.
    const isFork = job.level + 1 === career.branchAt;
    const branch = job.branch ?? (isFork ? Jobs.pickBranch(this.ui.game.world, sim, career) : null);
    return Jobs.reqsFor(career, job.level + 1, branch);
  }

  private drawReqs(pen: Pen, y: number, sim: Sim, job: JobState): void {
    // The top level has no next step, so this returns before a level number that does not exist is
    // written.
    if (job.level >= Jobs.top(job)) {
      write(pen, 'Выше только памятник.', 470, y, DIM);
      return;
    }
    const start = `Ступень ${job.level + 1}:`;
    write(pen, start, 470, y, LIGHT);
    // The labels run in one line, and x moves on by each measured width plus 12.
    let x = 470 + measure(start) + 8;
    const reqs = this.reqRows(sim, job);
    if (reqs.length === 0) write(pen, 'хватит и полной шкалы', x, y, DIM);
    for (const req of reqs) {
      const text = reqLabel(req);
      const isMet = Jobs.meets(this.ui.game.world, sim, req);
      // The area reaches four pixels past the text on both sides, which with the step of 12 leaves
      // four pixels between neighbours, so they do not overlap.
      const isHot = this.board.zone(x - 4, y - 5, measure(text) + 8, 18, {
        tip: () => ({
          title: isMet ? 'Есть' : 'Пока нет',
          keys: req[0] === 'friends' ? 'Щелчок: посмотреть друзей' : 'Щелчок: где этому учатся',
        }),
        click: () => this.reqClick(sim, req[0]),
      });
      write(pen, text, x, y, isMet ? '#9be88a' : '#ffc0a8');
      if (isHot) {
        pen.fillStyle = LIGHT;
        pen.fillRect(x, y + 10, measure(text), 1);
      }
      x += measure(text) + 12;
    }
  }

  private reqClick(sim: Sim, key: string): void {
    const { ui } = this;
    if (key === 'friends') {
      // The filter is set before the tab opens, so the list appears already narrowed to friends.
      ui.live.people.relFilter = 'friends';
      ui.live.openTab('relations');
      return;
    }
    // A trainer that can be found is always preferred. The fishing hint comes after it and uses
    // includes, because a key may hold several skills joined together.
    const place = Jobs.trainerFor(ui.game.world, sim, key);
    if (place) {
      ui.sight.pointAt(place.lot, place.item);
      ui.toast(`Здесь растёт ${SKILLS[place.skill]!.name.toLowerCase()}: ${place.ad.name}`);
    } else if (key.includes('fishing')) ui.toast('Рыбалка: щелчок по воде у моря, реки или пруда', true);
    else ui.toast('Дома нет вещи для этого навыка', true);
  }

  // What one can ask for.

  private buttonLabel(id: 'ask' | 'quit' | 'branch', sim: Sim, job: JobState): string {
    if (id === 'ask') return 'Просить повышения';
    if (id === 'branch') return `Ветвь: ${this.branchName(sim, job)}`;
    if (this.board.isArmed('quit')) return 'Точно?';
    // Only an elder's main job ends in a pension; another job held at the same time is simply
    // quit. The click handler makes the same test, and the two must stay alike.
    return sim.age === 'elder' && job === sim.job ? 'На пенсию' : 'Уйти с работы';
  }
  private branchName(sim: Sim, job: JobState): string {
    const career = Jobs.def(job);
    // The lookup expects a career that has branches; drawButtons returns before asking for this
    // label when there are none.
    return career.branches[job.branch ?? Jobs.pickBranch(this.ui.game.world, sim, career)]!.name;
  }

  private drawButtons(pen: Pen, y: number, sim: Sim, job: JobState): void {
    const { ui, board } = this;
    const { world } = ui.game;
    // The button goes off for the rest of the day once job.asked equals the current day, and stays
    // off at the top level.
    board.button(pen, 470, y, 128, 24, {
      label: this.buttonLabel('ask', sim, job),
      isOff: job.asked === world.day || job.level >= Jobs.top(job),
      tip: () => ({
        title: 'Просить повышения',
        text: 'Раз в день. Начальство любит, когда шкала полна больше чем наполовину.',
      }),
      click: () => Jobs.askRaise(world, sim, job),
    });
    const isElder = sim.age === 'elder' && job === sim.job;
    // When the question is not armed, the spread of false adds no look at all.
    board.button(pen, 602, y, 96, 24, {
      label: this.buttonLabel('quit', sim, job),
      ...(board.isArmed('quit') && { look: 'red' }),
      click: () => {
        // Arming has to succeed before anything happens, and the same key turns the label into a
        // question and the button red meanwhile.
        if (!board.arm('quit', isElder ? 'выйти на пенсию' : 'уйти с работы')) return;
        if (isElder) Jobs.retire(world, sim);
        else Jobs.quit(world, sim, job);
      },
    });
    const career = Jobs.def(job);
    const ids = Object.keys(career.branches);
    if (ids.length === 0) return;
    // Where a career forks, one may say beforehand which way it is to go.
    const isOpen = job.level < career.branchAt;
    // The button shows the label cut to 80 pixels, so the tip carries it in full.
    const label = this.buttonLabel('branch', sim, job);
    board.button(pen, 702, y, 88, 24, {
      label: fit(label, 80, 'bold'),
      isOff: !isOpen,
      tip: () => ({
        title: label,
        text: isOpen
          ? `Карьера раздвоится на ступени ${career.branchAt}. Пока можно передумать.`
          : 'Выбрано. Назад дорогу заняли другие.',
      }),
      click: () => {
        // Without a stored branch the cycle starts from the one the label shows, so the first
        // click already moves on. With two ids and the second current, (1 + 1) % 2 is 0 and the
        // first is stored.
        const now = job.branch ?? Jobs.pickBranch(world, sim, career);
        job.branch = ids[(ids.indexOf(now) + 1) % ids.length]!;
        ui.sound.play('tick');
      },
    });
  }
}

/**
 * A key with two ids becomes both skill names joined by the word for "or", followed by the amount.
 * Each id must be in the skill table.
 */
const reqLabel = ([key, need]: Req): string =>
  key === 'friends'
    ? `друзей ${need}`
    : `${key
        .split('|')
        .map((id) => SKILLS[id]!.name.toLowerCase())
        .join(' или ')} ${need}`;
