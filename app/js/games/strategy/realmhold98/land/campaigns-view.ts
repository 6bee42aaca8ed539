/*
 * Shows the campaigns, how far each has come, and what the next mission offers, and starts,
 * resumes or retells them. A mission is loaded as a document, turned into a game state together
 * with the chosen bonus and the run so far, and handed to the bookmark, which guards the war in
 * progress. A victory comes back through `recordEnd`, which adds it to the stored run; `retell`
 * puts the run of a loaded record in place of the stored one. The view works on the runs it read
 * when it was made, so a later victory shows in a new view.
 */
import { type Page, type Runs, readRuns, runBefore, writeRuns } from '../front/chronicles.ts';
import { paintNight } from '../front/night.ts';
import type { UI } from '../front/ui.ts';
import { Regions, type View } from '../front/views.ts';
import { campaignRecord } from '../front/wars.ts';
import { CAMPAIGNS, type CampaignTitle } from '../maps/campaign-titles.ts';
import { fileOf } from '../maps/list.ts';
import { type CampaignEntry, currentOf, finish, newRun, type Run, setup } from '../rules/campaign.ts';
import { isFoe, resourceName } from '../rules/realm.ts';
import type { Bonus, GameState, MapDocument, ResourceId } from '../rules/types.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { DIFFICULTY } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import { UNITS } from '../tables/units.ts';
import { drawArtifact, drawImageOf } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { drawUnit } from './hands.ts';
import { RES } from './sprites.ts';
import { paintPicture } from './story-pictures.ts';

function keepRuns(ui: UI, runs: Runs): void {
  // A failed write is told to the player but stops nothing.
  if (!writeRuns(runs)) ui.note('Летопись не записалась: нет места. До закрытия окна она помнит сама', INK.bad);
}

/** What the rules want of a campaign; the land of one mission is enough at a time. */
const entryOf = ({ id, name, hero, ring, missions }: CampaignTitle, doc: MapDocument | null = null): CampaignEntry => ({
  id,
  name,
  hero,
  ring,
  missions: missions.map(({ name: title, bonuses, levelCap }) => ({
    name: title,
    bonuses,
    levelCap,
    doc: doc as MapDocument,
  })),
});

/**
 * Of a resource bonus just the first entry is named: `{ gold: 1000, wood: 5 }` would read as the
 * gold alone.
 */
const bonusText = (bonus: Bonus): string => {
  if (bonus.kind === 'art') return ARTIFACTS[bonus.id]!.name;
  if (bonus.kind === 'unit') return `${UNITS[bonus.unit]!.many}: ${bonus.count}`;
  const [res, amount] = Object.entries(bonus.res)[0]!;
  return `${resourceName(res as ResourceId)}: ${amount}`;
};

/** What was won is kept as soon as it is won. */
export function recordEnd(ui: UI, state: GameState): void {
  // The defaults let a single map pass through: no campaign has an empty id, so the next check
  // returns.
  const { id = '', mission = 0 } = state.campaign ?? {};
  const campaign = CAMPAIGNS.find((one) => one.id === id);
  // A war without a winner, or one won by a foe of player 0, leaves the chronicle as it was.
  if (!campaign || !state.over || state.over.winner < 0 || isFoe(state, state.over.winner, 0)) return;
  const runs = readRuns();
  // The new run is stored in `runs` at once, because `runs` as a whole is what gets written below.
  const run = (runs[id] ??= newRun(state.difficulty));
  // A chapter won again from an older save must not replace the hero and the progress that later
  // chapters were built on.
  if (run.done.includes(mission)) {
    ui.note('Эта глава уже рассказана, летопись помнит её прежний конец', INK.news);
    return;
  }
  // The result shows up in `run` itself, which is why the writing comes after it.
  finish(state, entryOf(campaign), run);
  keepRuns(ui, runs);
}

/** Whoever takes up a record of another telling goes on with what was told there. */
export function retell(ui: UI, record: Page | GameState, isSetAside: boolean): void {
  // The two kinds of record are told apart by `players`, which a game state has and a page has
  // not.
  const state = 'players' in record ? record : null;
  const id = state ? state.campaign?.id : (record as Page).campaign;
  const told = state?.campaign ? runBefore(state) : (record as Page).run;
  if (!id || !told) return;
  const runs = readRuns();
  const now = runs[id] ?? newRun();
  // A longer telling replaces a shorter one: 3 chapters told against 2 stored. A shorter one wins
  // only if it was set aside, and then either as a page or when the stored run is finished. So a
  // game in its second chapter leaves an unfinished run of three alone.
  const isOther = now.done.length < told.done.length || (isSetAside && (!state || now.finished));
  if (isOther) keepRuns(ui, { ...runs, [id]: told });
}

/** Six stories of one war, and how far each has come. */
export class CampaignsView implements View {
  readonly theme = 'title';
  readonly ui: UI;
  readonly parent: View;
  readonly regions = new Regions();
  private chosen: CampaignTitle;
  private bonus = 0;
  private difficulty = 'normal';
  /**
   * Read once, in the constructor; `restart` deletes from this same object, so the screen follows
   * at once.
   */
  private readonly runs: Runs;
  /**
   * Set while a start or a retelling waits, so that a second press does not begin the same thing
   * twice.
   */
  private isLoading = false;
  private time = 0;
  readonly help = [
    'Слева народ, справа его рассказ. Герой берёт с собой всё, чему научился.',
    'Стрелки выбирают, Enter начинает.',
  ];

  constructor(ui: UI, parent: View, id?: string) {
    this.ui = ui;
    this.parent = parent;
    this.runs = readRuns();
    // The campaign asked for comes first, then the first one begun but not finished, then simply
    // the first.
    this.chosen =
      CAMPAIGNS.find((one) => one.id === id) ??
      CAMPAIGNS.find((one) => this.runs[one.id] && !this.runs[one.id]!.finished) ??
      CAMPAIGNS[0]!;
    // Has to follow the choice above, since `usual` looks at the run of the chosen campaign.
    this.regions.hot = this.usual;
  }

  /** What Enter does; a chronicle that is closed is not begun anew by accident. */
  private get usual(): string {
    return this.run.finished ? 'back' : 'start';
  }

  private get run(): Run {
    // A campaign not yet begun gets a fresh run that is not put into `runs`, so looking at it or
    // changing the difficulty stores nothing.
    return this.runs[this.chosen.id] ?? newRun(this.difficulty);
  }

  /** The save of the mission that is under way. */
  private get underWay() {
    const { chosen, run } = this;
    const mission = chosen.missions[currentOf(entryOf(chosen), run)]!;
    // The name is read for an unfinished run alone, so a finished one needs no mission at that
    // index.
    return run.finished ? undefined : this.ui.wars.missionOf(chosen.id, mission.name);
  }
  private goOn(): void {
    const { underWay } = this;
    if (underWay) this.ui.wars.bookmark.goOn(underWay.slot);
    else void this.start();
  }

  async start(): Promise<void> {
    const { ui, chosen, run, bonus } = this;
    if (this.isLoading || run.finished) return;
    this.isLoading = true;
    const at = currentOf(entryOf(chosen), run);
    try {
      const doc = await fileOf(chosen.missions[at]!.id);
      // While the file was loading the player may have left; a war must not open over another
      // screen then.
      if (ui.dead || ui.view !== this) return;
      // The difficulty stored with the run outweighs the one picked here, so it stays the same
      // through the whole campaign. The copy leaves the stored run untouched.
      const own = { ...run, difficulty: this.runs[chosen.id]?.difficulty ?? this.difficulty };
      // The seed is a whole number from 0 to 999999999, drawn anew for each start.
      const mission = setup(entryOf(chosen, doc), own, at, { seed: Math.floor(Math.random() * 1e9), bonus });
      // Comes after loading and setup, so that a failure there leaves the page in the list. The
      // view is checked once more below because this step waits too.
      await ui.wars.turnPage(chosen.id);
      ui.wars.bookmark.begin(() => ui.view === this && ui.startGame(mission), campaignRecord(chosen.id));
    } catch {
      // Whatever fails in the block above ends in this note, and the screen can be used again.
      ui.note('Карта миссии не нашлась', INK.bad);
    } finally {
      // Runs on the early return as well; otherwise the button would stay dead.
      this.isLoading = false;
    }
  }

  private async restart(): Promise<void> {
    const { ui, runs, chosen } = this;
    if (this.isLoading) return;
    this.isLoading = true;
    // Has to come before the run is deleted: the page set aside is written from the stored runs.
    const isKept = await ui.wars.setAside(chosen.id, chosen.name);
    this.isLoading = false;
    // The question is asked just when the old chronicle found no room; refusing it leaves
    // everything as it was.
    if (!isKept && !(await ui.ask('Отложить прежнюю летопись не удалось: нет места. Забыть её и рассказать заново?')))
      return;
    ui.wars.bookmark.begin(() => {
      this.regions.hot = 'start';
      // With the entry gone, `run` yields a fresh one, and the next drawing shows the missions
      // instead of the end.
      delete runs[chosen.id];
      keepRuns(ui, runs);
      if (isKept) ui.note('Прежняя летопись отложена. Она ждёт в «Загрузить»', INK.news);
    }, campaignRecord(chosen.id));
  }

  update(seconds: number): void {
    this.time += seconds;
  }

  draw(g: Surface): void {
    const { regions, chosen, run } = this;
    // The regions are built again along with the picture, so what can be clicked matches what was
    // drawn last.
    regions.clear();
    paintNight(g.ctx);
    g.text('Кампании', 400, 28, { serif: true, size: 28, align: 'center', color: INK.gold });
    g.panel(14, 52, 236, 534);
    CAMPAIGNS.forEach((one, at) => {
      // Rows are 86 apart and 82 high: the sixth begins at 64 + 5 × 86 = 494 and ends at 574,
      // inside the panel that reaches 586.
      const y = 64 + at * 86;
      const id = `campaign-${one.id}`;
      if (one === chosen || regions.hot === id) {
        g.ctx.fillStyle = one === chosen ? 'rgba(168,132,60,0.35)' : 'rgba(140,120,200,0.25)';
        g.ctx.fillRect(22, y - 2, 220, 82);
      }
      drawImageOf(g.ctx, `hero/${one.hero}`, 28, y + 4, 70);
      g.text(one.name, 108, y + 18, { serif: true, color: one === chosen ? '#fff4c8' : INK.text });
      g.text(FACTIONS[one.faction].name, 108, y + 38, { size: 10, color: FACTIONS[one.faction].color });
      const done = this.runs[one.id]?.done.length ?? 0;
      // The marks count finished chapters and do not tell which: two done light the first two of
      // five.
      for (let mission = 0; mission < 5; mission++) {
        g.ctx.fillStyle = mission < done ? '#ffe060' : '#3a3658';
        g.ctx.fillRect(108 + mission * 16, y + 52, 12, 8);
      }
      regions.add({ id, x: 22, y: y - 2, w: 220, h: 82, act: () => this.choose(one) });
    });
    g.panel(260, 52, 526, 534);
    g.text(chosen.name, 278, 78, { serif: true, size: 20, color: INK.gold });
    g.text(`${HEROES[chosen.hero]!.name}${run.hero ? `, ${run.hero.level}-й уровень` : ''}`, 770, 78, {
      align: 'right',
      color: INK.quiet,
    });
    // 490 is the width in which the text is broken; each line then takes 16.
    wrap('text', chosen.about, 490).forEach((line, at) => {
      g.text(line, 278, 104 + at * 16);
    });
    if (run.finished) this.drawEnd(g);
    else this.drawMissions(g);
    regions.button(g, 'back', 'Назад', [458, 542, 150, 32], () => void this.back());
  }

  private drawEnd(g: Surface): void {
    const { regions, chosen } = this;
    g.ctx.fillStyle = '#6a5430';
    g.ctx.fillRect(278, 134, 490, 124);
    paintPicture(g.ctx, 'ford', this.time, [280, 136, 486, 120]);
    g.panel(278, 262, 490, 264, 'paper');
    // Lines are 17 apart, with 12 more after a page: after three lines the next page begins at 290
    // + 51 + 12 = 353. The closing line stands fixed at 506, so the text has to end above it.
    let y = 290;
    for (const page of chosen.end) {
      for (const line of wrap('text', page, 446)) {
        g.text(line, 300, y, { color: '#3a2410', flat: true });
        y += 17;
      }
      y += 12;
    }
    g.text('Летопись закрыта. Есть ещё пять, и в них было иначе.', 300, 506, {
      size: 10,
      color: '#7a4a10',
      flat: true,
    });
    // Shares the id `start` with the button of an open campaign, but `usual` lights `back` here,
    // so Enter alone does not reopen the story.
    regions.button(g, 'start', 'Рассказать заново', [618, 542, 154, 32], () => void this.restart());
  }

  private drawMissions(g: Surface): void {
    const { chosen, run } = this;
    const current = currentOf(entryOf(chosen), run);
    chosen.missions.forEach(({ name, about }, at) => {
      // The fifth row stands at 142 + 4 × 48 = 334 and its highlight ends at 374, above the
      // bonuses that begin at about 400.
      const y = 142 + at * 48;
      const isDone = run.done.includes(at);
      if (at === current) {
        g.ctx.fillStyle = 'rgba(168,132,60,0.35)';
        g.ctx.fillRect(272, y - 4, 502, 44);
      }
      g.text(isDone ? '✓' : at + 1, 290, y + 17, { serif: true, align: 'center', color: isDone ? INK.good : INK.gold });
      // Names of later chapters stay hidden, so that the list does not tell the story ahead.
      const isKnown = isDone || at === current;
      g.text(isKnown ? name : 'Ещё не написано', 312, y + 8, { bold: true, color: isKnown ? INK.text : INK.quiet });
      if (isKnown) g.text(about, 312, y + 26, { size: 10, color: INK.quiet });
    });
    // Taken once for this drawing, because the getter searches the list of saves each time.
    const { underWay } = this;
    if (underWay) this.drawUnderWay(g, underWay.name);
    else this.drawBeginning(g, current);
  }

  private drawUnderWay(g: Surface, name: string): void {
    g.text(name, 278, 420, { serif: true, color: INK.gold });
    g.text('Глава рассказана не до конца. Герой ждёт там, где вы его оставили.', 278, 442);
    this.regions.button(g, 'anew', 'Глава сначала', [278, 542, 150, 32], () => void this.beginAnew());
    // Has the id that `usual` names, so Enter resumes the chapter rather than beginning it again.
    this.regions.button(g, 'start', 'Идти дальше', [618, 542, 154, 32], () => this.goOn());
  }
  private async beginAnew(): Promise<void> {
    // Calls `start` directly, since `goOn` would find the save and resume it.
    if (await this.ui.ask('Начать главу сначала? Наигранное в ней подождёт в «Загрузить».')) void this.start();
  }

  private drawBeginning(g: Surface, current: number): void {
    const { regions, chosen, run } = this;
    g.text('Взять с собой', 278, 402, { bold: true, color: INK.gold });
    chosen.missions[current]!.bonuses.forEach((bonus, at) => {
      // Three bonuses fill the row: they begin at 278, 444 and 610, and the last ends at 770.
      const x = 278 + at * 166;
      const isOn = at === this.bonus;
      g.ctx.fillStyle = isOn ? '#4a3a1c' : '#182040';
      g.ctx.fillRect(x, 414, 160, 50);
      g.ctx.strokeStyle = isOn ? '#ffe060' : '#6a5430';
      // The half pixel puts the line of one pixel in the middle of a pixel row, so it stays sharp
      // and within the box.
      g.ctx.strokeRect(x + 0.5, 414.5, 159, 49);
      if (bonus.kind === 'art') drawArtifact(g.ctx, bonus.id, x + 6, 421, 36);
      else if (bonus.kind === 'unit') drawUnit(g, this.ui, bonus.unit, x + 4, 416, 40, 46);
      else {
        // Three small bars stand for a resource bonus, whichever resource it is.
        g.ctx.fillStyle = RES.gold!;
        for (const [dx, dy] of [
          [8, 22],
          [20, 22],
          [14, 12],
        ] as const)
          g.ctx.fillRect(x + dx, 414 + dy, 10, 8);
      }
      // Text beyond three lines is cut off, as the box has no room for a fourth.
      wrap('small', bonusText(bonus), 108)
        .slice(0, 3)
        .forEach((line, row) => {
          g.text(line, x + 48, 428 + row * 12, { size: 10 });
        });
      regions.add({ id: `bonus${at}`, x, y: 414, w: 160, h: 50, act: () => this.pickBonus(at) });
    });
    // Defined once a run is stored; from then on the other difficulties are switched off.
    const known = this.runs[chosen.id]?.difficulty;
    Object.entries(DIFFICULTY).forEach(([id, { name }], at) => {
      const isOn = id === (known ?? this.difficulty);
      regions.button(g, `difficulty-${id}`, name, [278 + at * 124, 480, 118, 26], () => void (this.difficulty = id), {
        on: isOn,
        off: known !== undefined && !isOn,
      });
    });
    regions.button(
      g,
      'start',
      current === 0 && !run.hero ? 'Начать' : 'Дальше',
      [618, 542, 154, 32],
      () => void this.start(),
    );
  }
  private pickBonus(at: number): void {
    this.bonus = at;
    this.ui.sfx('click');
  }

  private choose(one: CampaignTitle): void {
    this.chosen = one;
    // The bonus is an index into the offers of one mission, so it goes back to the first when the
    // campaign changes.
    this.bonus = 0;
    this.ui.sfx('page');
    this.regions.hot = this.usual;
  }
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // Moving off the buttons clears `hot`; the usual button is lit again so that Enter keeps a
    // clear meaning.
    this.regions.hot ??= this.usual;
  }
  key(code: string): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[code];
    // Adding the length makes the step wrap: Up from the first of six gives (0 − 1 + 6) % 6 = 5,
    // the last. Up and Down therefore do not reach `walk`, which handles Left, Right, Tab and
    // Enter.
    if (step) this.choose(CAMPAIGNS[(CAMPAIGNS.indexOf(this.chosen) + step + CAMPAIGNS.length) % CAMPAIGNS.length]!);
    else this.regions.walk(code);
  }
  back(): boolean {
    this.ui.showMain();
    return true;
  }
}
