/*
 * Shows the daily errands, the repeated boss fights, the side events, the halls for two crews and
 * the test range, and starts the battles they lead to. The plain choices are ListScreens; the crew
 * picker and the range are Screens that draw everything from their fields and the game, so a press
 * only changes those and the next drawing shows it. Battles go through ui.fightOf with a callback
 * that hands the outcome to the rules and tells the player. A hall run is one object passed from
 * battle to battle, while the range starts its own fight and gets the finished battle back through
 * ui.afterRange.
 */
import { ELEMENTS } from '../../data/elements.ts';
import { ENCOUNTERS, FH, GLENDOR, GLENDOR_TIERS } from '../../data/encounters.ts';
import { ENEMIES } from '../../data/enemies.ts';
import { DAILY } from '../../data/extras.ts';
import { beginDay, errandDone, glendorBattle, glendorReward } from '../../rules/extras.ts';
import { afterHall, type HallRun, hallBattle, hallTrouble } from '../../rules/halls.ts';
import {
  cycleLimit,
  RANGE_SETS,
  type RangeField,
  type RangeHack,
  type RangeReport,
  rangeFields,
  rangeHacks,
} from '../../rules/range.ts';
import { takeSpoils } from '../../rules/spoils.ts';
import { cyclesText, itemName } from '../../rules/talk.ts';
import { elementIds } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import { elementIcon } from '../battle-view.ts';
import { openBoard } from '../board-screen.ts';
import { itemPicture } from '../card-pictures.ts';
import { type Deed, ListScreen } from '../list-screen.ts';
import { foePicture, headPicture } from '../pictures.ts';
import { colours, type Screen } from '../ui-kit.ts';

/**
 * The last argument tells headPicture that the id is an enemy's; the other enemy heads here pass
 * it too, and those of travellers leave it out.
 */
const foeFace = (id: string) => headPicture(id, 26, true);

export function openDaily(ui: UI): void {
  const game = ui.game!;
  // Has to run before the list is shown, since the rows read the day's counts from the state.
  // toDateString gives the local date without the time, so the text stays the same all day. It is
  // read only on opening: a list left open past midnight keeps to the old day.
  beginDay(game, new Date().toDateString());
  ui.show(
    new ListScreen(ui, {
      title: 'Поручения на сегодня',
      // An errand not yet begun has no entry and counts as 0. Once done, a tick replaces the
      // count.
      rows: () =>
        DAILY.map(({ id, text, count }) => ({
          id,
          name: text,
          note: errandDone(game, id) ? '✓' : `${game.state.daily[id] ?? 0} из ${count}`,
          isDim: errandDone(game, id),
        })),
      // The same text for each row, which is why the row goes unused.
      detail: (_row, { x, y, width }) => {
        ui.blocks.wrap(
          'Глендор раздаёт поручения по утрам. Утро у него, когда вы открыли эту страницу.\n\nЗа каждое: 20 нефрита и 120 кредитов. За все пять: два пропуска.',
          x,
          y + 16,
          width,
          { size: 13 },
        );
        ui.blocks.pen.drawImage(itemPicture('pass', 90), x + 120, y + 150);
      },
    }),
  );
}

/** Bosses once more, as strong as one likes. */
export function openTreasure(ui: UI): void {
  const game = ui.game!;
  // Builds the battle, shows it and settles it afterwards. The callback looks at the same battle
  // object it handed over, so the result is there once the fight has been played.
  const fight = (id: string, tier: number) => {
    const battle = glendorBattle(game, id, tier);
    // Borrows the background of the first encounter whose leading enemy begins with this id. An
    // encounter with no enemies becomes the text 'undefined' and simply does not match. If none
    // fits, 'sim' is used.
    const encounter = Object.values(ENCOUNTERS).find(({ enemies }) => String(enemies?.[0]).startsWith(id));
    ui.fightOf({ battle, bg: encounter?.bg ?? 'sim', music: 'boss' }, () => {
      // Leaving here keeps a lost fight from giving spoils or the reward of the tier.
      if (!battle.result.win) {
        ui.notice('Глендор говорит: заходите ещё', 'lose');
        return;
      }
      // The ordinary spoils of the battle are taken and told first; the reward for this boss and
      // tier comes on top and has its own notice.
      ui.tellSpoils(takeSpoils(game, battle, true));
      const items = glendorReward(game, id, tier);
      ui.notice(
        `Получено: ${Object.entries(items)
          .map(([item, count]) => `${itemName(item)} × ${count}`)
          .join(', ')}`,
        'win',
      );
    });
  };
  ui.show(
    new ListScreen(ui, {
      title: 'Вторые встречи Глендора',
      // Only bosses whose 'won_' flag is set appear, so a first victory elsewhere opens the second
      // meeting. The note shows the 'glendor_' flag out of the number of tiers.
      rows: () =>
        GLENDOR.filter(({ id }) => game.state.flags[`won_${id}`]).map(({ id }) => ({
          id,
          name: ENEMIES[id]!.name,
          icon: foeFace(id),
          note: `${game.state.flags[`glendor_${id}`] ?? 0} из ${GLENDOR_TIERS.length}`,
        })),
      empty: 'Глендор устраивает вторые встречи. Сначала нужны первые.',
      detail: ({ id }, { x, y, width }) => {
        const { canvas } = foePicture(id, 'stand');
        // Shrinks tall bosses to 190 pixels and never enlarges small ones: a height of 380 gives
        // 0.5, a height of 100 stays at 1. That leaves room for the text, which starts 222 below
        // the top.
        const scale = Math.min(1, 190 / canvas.height);
        ui.blocks.pen.drawImage(canvas, x + 70, y, canvas.width * scale, canvas.height * scale);
        ui.blocks.wrap(
          `${ENEMIES[id]!.name} просит передать, что не сердится. И что готовился.\nНаграда: ${itemName(GLENDOR.find((one) => one.id === id)!.reward)}, опыт и вещи путей.`,
          x,
          y + 222,
          width,
        );
      },
      // Tiers count from 0 while the flag counts how many are behind the player, so one tier
      // beyond the flag's count is open: with a flag of 1, tiers 0 and 1 can be fought and tier 2
      // is shut. No flag opens tier 0 alone.
      deeds: ({ id }) =>
        GLENDOR_TIERS.map(
          ({ lvl }, tier): Deed => ({
            name: `Уровень ${lvl}`,
            isDisabled: tier > (game.state.flags[`glendor_${id}`] ?? 0),
            act: () => fight(id, tier),
          }),
        ),
    }),
  );
}

/** Whatever lies off the road. */
export function openEvents(ui: UI): void {
  // These objects serve as the rows themselves and carry the description and the action besides.
  // The callbacks find them again by id, so the ids must stay distinct.
  const list = [
    {
      id: 'halls',
      name: 'Залы «Нечётный путь»',
      about: 'Десять этапов, два узла, два отряда. Круги считают. За пройденный этап каждому достаются вещи его пути.',
      act: () => openHalls(ui),
    },
    {
      id: 'board',
      name: 'Рубеж',
      about: 'Настольная игра: кто с кем сядет, тому и ехать. Четверть часа.',
      act: () => openBoard(ui),
    },
    {
      id: 'range',
      name: 'Полигон',
      about: 'Соберите врагов, каких хотите, и подеритесь. Один раз или сто.',
      act: () => openRange(ui),
    },
  ];
  ui.show(
    new ListScreen(ui, {
      title: 'В стороне от путей',
      rows: () => list,
      detail: ({ id }, { x, y, width }) => {
        ['dravick', 'swiftan', 'pellin'].forEach(
          (who, index) => void ui.blocks.pen.drawImage(headPicture(who, 96), x + 14 + index * 110, y + 10),
        );
        ui.blocks.wrap(list.find((one) => one.id === id)!.about, x, y + 140, width, { size: 14 });
      },
      deeds: ({ id }) => [{ name: 'Открыть', act: list.find((one) => one.id === id)!.act }],
    }),
  );
}

// ── Halls ──

export function openHalls(ui: UI): void {
  const game = ui.game!;
  ui.show(
    new ListScreen(ui, {
      title: 'Нечётный путь',
      // The state keeps the number of cycles for each stage passed and nothing for the others,
      // hence the comparison with undefined. A stage is dimmed while the one before it is
      // unpassed, but its crews can still be put together; hallTrouble has its say when the fight
      // is to begin.
      rows: () =>
        FH.STAGES.map(({ lvl }, index) => ({
          id: String(index),
          name: `Этап ${index + 1}`,
          note: game.state.halls[index] === undefined ? `ур. ${lvl}` : cyclesText(game.state.halls[index]!),
          isDim: index > 0 && game.state.halls[index - 1] === undefined,
        })),
      detail: ({ id }, { x, y, width }) => {
        const { lvl, budget, turb, nodes } = FH.STAGES[Number(id)]!;
        ui.blocks.text(`Уровень врагов ${lvl}, кругов на всё ${budget}`, x, y + 14, {
          bold: true,
          colour: colours.gold,
        });
        ui.blocks.wrap(turb.text, x, y + 36, width);
        nodes.forEach((node, index) => {
          const top = y + 80 + index * 106;
          ui.blocks.text(`Узел ${index + 1}`, x, top, { colour: colours.dim });
          // A node is a list of fights, each with waves of enemy ids. They are flattened into one
          // list, and the Set drops repeats while keeping the order of first appearance.
          const foes = [...new Set(node.flatMap(({ waves }) => waves.flat()))];
          // Six heads at 56 apart take 336 pixels. Three weakness icons at 15 apart take 45, so
          // they stay under their own head.
          foes.slice(0, 6).forEach((foe, at) => {
            ui.blocks.pen.drawImage(headPicture(foe, 48, true), x + at * 56, top + 8);
            ENEMIES[foe]!.weak.slice(0, 3).forEach(
              (elem, which) => void ui.blocks.pen.drawImage(elementIcon(elem), x + at * 56 + which * 15, top + 60),
            );
          });
        });
      },
      deeds: ({ id }) => [{ name: 'Собрать отряды', act: () => ui.show(new HallTeams(ui, Number(id))) }],
    }),
  );
}

/** Two crews: one presses somebody to send them to the first, the second, or home. */
class HallTeams implements Screen {
  private readonly ui: UI;
  private readonly stage: number;
  /**
   * Index 0 fights in the first node, index 1 in the second. Nobody is in both, and neither holds
   * more than four; press keeps it so.
   */
  private readonly teams: string[][] = [[], []];

  constructor(ui: UI, stage: number) {
    this.ui = ui;
    this.stage = stage;
    // The getter reads this.ui, so that field has to be set before this line. The eight of highest
    // level are shared out as a first proposal, four and four; with only five travellers the
    // second crew starts with one.
    const all = this.everybody;
    this.teams = [all.slice(0, 4), all.slice(4, 8)];
  }
  /**
   * Sorted afresh on each use, from the highest level down. Object.keys gives a new array, so the
   * roster is not reordered, and equal levels keep the roster's order.
   */
  private get everybody(): string[] {
    const { roster } = this.ui.game!.state;
    return Object.keys(roster).sort((a, b) => roster[b]!.lvl - roster[a]!.lvl);
  }

  private press(id: string): void {
    // Where the person is now: -1 at home, 0 or 1 in a crew. The arithmetic below rests on this
    // numbering.
    const now = this.teams.findIndex((team) => team.includes(id));
    if (now >= 0) this.teams[now] = this.teams[now]!.filter((one) => one !== id);
    // Takes the first later crew that has room. From home that is 0, or 1 if the first is full;
    // from crew 0 it is 1; from crew 1 there is none, since 2 and 3 are out of range. No crew
    // found means home, so pressing someone in the first crew sends them home when the second is
    // full.
    const next = [now + 1, now + 2].find((team) => team < 2 && this.teams[team]!.length < 4);
    if (next !== undefined) this.teams[next]!.push(id);
    this.ui.play('place');
  }

  private begin(): void {
    const { ui, stage, teams } = this;
    // Any text returned is the reason the crews cannot start. It is shown as it is, and the picker
    // stays open for changes.
    const trouble = hallTrouble(ui.game!, stage, teams);
    if (trouble) {
      ui.blocks.toast(trouble);
      ui.play('no');
      return;
    }
    // A new run for each start, so cycles and losses of an earlier attempt do not carry over.
    this.go({ stage, teams, node: 0, fight: 0, cycles: 0, down: 0 });
  }

  /**
   * Plays one battle and calls itself for the next. The same run object goes round, so the
   * progress afterHall makes must be written into it; otherwise the same battle would come again.
   */
  private go(run: HallRun): void {
    const { ui } = this;
    const battle = hallBattle(ui.game!, run);
    ui.fightOf({ battle, bg: 'sim', music: 'battle' }, () => {
      // Three ways on: another battle, a passed stage, or a loss. A loss with somebody still
      // living means the cycles ran out; with nobody living, the crew itself fell.
      const result = afterHall(ui.game!, run, battle);
      if (result === 'next') this.go(run);
      else if (result === 'won') ui.notice(`Этап пройден за ${cyclesText(run.cycles)}. Всем по вещи их пути`, 'win');
      else ui.notice(battle.living.length ? 'Круги кончились.' : 'В узле не осталось героев.', 'lose');
    });
  }

  draw(): void {
    const { ui, teams } = this;
    const { blocks } = ui;
    blocks.panel(0, 0, 640, 480, { name: `Этап ${this.stage + 1}: два отряда` });
    teams.forEach((team, index) => {
      blocks.text(`Узел ${index + 1}`, 20 + index * 310, 52, { bold: true, colour: index ? '#90c8ff' : '#ffb0a0' });
      // Four places are drawn however few people there are, so the free ones can be seen. The
      // second crew starts 310 further right, and its last place ends at 620 of the 640 pixels.
      for (let at = 0; at < 4; at++) {
        const [x, y] = [20 + index * 310 + at * 74, 60];
        blocks.pen.fillStyle = 'rgba(10,6,28,0.6)';
        blocks.pen.fillRect(x, y, 68, 68);
        const id = team[at];
        if (id) blocks.pen.drawImage(headPicture(id, 64), x + 2, y + 2);
        blocks.bevel(x, y, 68, 68, index ? '#5890e0' : '#e07860');
        // Only a filled place can be pressed. The prefix differs from the one in the list below
        // because the same person can be on the screen twice and each area needs its own name.
        if (id)
          blocks.hit({ x, y, width: 68, height: 68 }, `in${id}`, {
            act: () => this.press(id),
            label: ui.game!.kitOf(id).name,
          });
      }
    });
    // Twelve to a row and 42 at most. The fourth row then ends at 394, above the buttons at the
    // bottom.
    this.everybody.slice(0, 42).forEach((id, index) => {
      const [x, y] = [20 + (index % 12) * 50, 150 + Math.floor(index / 12) * 62];
      const team = teams.findIndex((one) => one.includes(id));
      blocks.pen.drawImage(headPicture(id, 44), x, y);
      // Adding 1 turns the crew number into an index: -1 at home takes the first colour, 0 and 1
      // take those of the crews above. Crew members also get a thicker frame.
      blocks.bevel(x, y, 44, 44, ['#4a4080', '#e07860', '#5890e0'][team + 1]!, undefined, team < 0 ? 1 : 2);
      blocks.text(String(ui.game!.state.roster[id]!.lvl), x + 22, y + 56, {
        align: 'center',
        size: 9,
        colour: colours.dim,
      });
      blocks.hit({ x, y, width: 44, height: 58 }, `of${id}`, {
        act: () => this.press(id),
        label: ui.game!.kitOf(id).name,
      });
    });
    blocks.button(20, 440, 150, 28, 'Назад', 'back', { act: () => ui.closeScreen() });
    blocks.button(440, 436, 180, 34, 'Начать', 'go', { isMain: true, act: () => this.begin() });
    blocks.text('Нажатие: первый отряд, второй, домой', 320, 458, { align: 'center', size: 10, colour: colours.dim });
  }
}

// ── The test range ──

const reportWords: Readonly<Record<RangeReport['kind'], string>> = {
  win: 'Победа',
  left: 'Ушли миром',
  lose: 'Поражение',
  limit: 'Круги кончились',
  abort: 'Прервано',
};

export function openRange(ui: UI): void {
  ui.show(new RangeScreen(ui));
}

/**
 * One screen with five pages. The waves page is the centre: the others are reached from it, or
 * from the fight started there, and back leads to it again. The enemies, crew and conditions
 * belong to the game's range; only what is being looked at is kept here.
 */
class RangeScreen implements Screen {
  private readonly ui: UI;
  /**
   * The chosen place in the current wave. It may point at the free place after the last enemy, and
   * then there is no row to edit.
   */
  private row = 0;
  private page: 'waves' | 'foes' | 'crew' | 'report' | 'batch' = 'waves';
  private report: RangeReport | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }
  private get range() {
    return this.ui.game!.range;
  }

  /**
   * Only the waves page closes the screen; from any other page this is one step back.
   */
  back(): void {
    if (this.page === 'waves') this.ui.closeScreen();
    else this.page = 'waves';
  }

  private fight(): void {
    // Set before the fight begins, so that the finished battle finds its receiver. The report is
    // stored before the page turns, because draw shows the report page only when there is one.
    this.ui.afterRange = (battle) => {
      this.report = this.range.rangeReportOf(battle);
      this.page = 'report';
    };
    this.range.rangeFight(); // The interface hears of it and shows it.
  }

  draw(): void {
    const { blocks } = this.ui;
    blocks.panel(0, 0, 640, 480, { name: 'Полигон' });
    // Anything not matched ends at the waves page, including 'report' with no report stored.
    if (this.page === 'foes') this.drawFoes();
    else if (this.page === 'crew') this.drawCrew();
    else if (this.page === 'report' && this.report) this.drawReport(this.report);
    else if (this.page === 'batch') this.drawBatch();
    else this.drawWaves();
  }

  private drawWaves(): void {
    const { ui, range } = this;
    const { blocks } = ui;
    range.waves.forEach((rows, wave) => {
      blocks.button(
        14 + wave * 88,
        38,
        84,
        24,
        `Волна ${wave + 1}${rows.length ? ` (${rows.length})` : ''}`,
        `wave${wave}`,
        {
          isActive: wave === range.wave,
          // Another wave may be shorter, so the choice goes back to its first place.
          act: () => {
            range.turnToWave(wave);
            this.row = 0;
          },
        },
      );
    });
    const rows = range.waves[range.wave]!;
    // Five places per wave, filled from the left without gaps. With two enemies, places 0 and 1
    // show them, place 2 shows a plus and can be pressed, and places 3 and 4 do nothing.
    for (let at = 0; at < 5; at++) {
      const row = rows[at];
      const [x, y] = [14 + at * 88, 70];
      blocks.pen.fillStyle = at === this.row ? '#4c3f96' : 'rgba(10,6,28,0.6)';
      blocks.pen.fillRect(x, y, 84, 92);
      if (row) {
        blocks.pen.drawImage(headPicture(row.id, 60, true), x + 12, y + 4);
        blocks.text(ENEMIES[row.id]!.name, x + 42, y + 84, { align: 'center', size: 10, most: 80 });
      } else if (at === rows.length)
        blocks.text('+', x + 42, y + 56, { align: 'center', size: 34, colour: colours.dim });
      if (at <= rows.length)
        blocks.hit({ x, y, width: 84, height: 92 }, `foe${at}`, {
          act: () => {
            // The first press on an enemy selects it and a second one opens the list to replace
            // it; the free place opens the list at once. The comparison needs the old choice, so
            // the assignment has to come after it.
            if (!row || this.row === at) this.page = 'foes';
            this.row = at;
          },
        });
    }
    const row = rows[this.row];
    if (row) this.drawRow(row);
    this.drawSide();
  }

  /**
   * Edits one enemy of the current wave. The row holds only what was changed, and whatever is
   * absent is filled in from ENEMIES or a default for showing.
   */
  private drawRow(row: NonNullable<(typeof this.range.waves)[0]>[number]): void {
    const { ui, range } = this;
    const { blocks } = ui;
    (Object.keys(rangeFields) as RangeField[]).forEach((key, index) => {
      const y = 176 + index * 32;
      // An unchanged toughness is the enemy's own; the other fields stand at 100 until changed.
      const value = row[key] ?? (key === 'tough' ? ENEMIES[row.id]!.tough : 100);
      blocks.text(rangeFields[key].name, 14, y + 17);
      // Two buttons lower the value and two raise it, the outer ones by a big step. The 64 pixels
      // added from the third on leave a gap for the number: the buttons stand at 186, 216, 310 and
      // 340, and the value is centred on 278.
      for (const [at, [name, d, isBig]] of (
        [
          ['«', -1, true],
          ['‹', -1, false],
          ['›', 1, false],
          ['»', 1, true],
        ] as const
      ).entries())
        blocks.button(186 + at * 30 + (at > 1 ? 64 : 0), y, 26, 24, name, `${key}${at}`, {
          act: () => range.rangeStep(row, key, d, isBig),
        });
      blocks.text(value === Number.POSITIVE_INFINITY ? '∞' : String(value), 278, y + 17, {
        align: 'center',
        bold: true,
      });
    });
    elementIds.forEach((elem, index) => {
      const x = 14 + index * 58;
      // A list on the row replaces the enemy's own completely. Weakness is looked at first, so an
      // element found in both lists is shown as feared.
      const state = (row.weak ?? ENEMIES[row.id]!.weak).includes(elem)
        ? 'боится'
        : (row.resist ?? ENEMIES[row.id]!.resist).includes(elem)
          ? 'терпит'
          : '';
      blocks.pen.drawImage(elementIcon(elem, 22), x + 14, 278);
      blocks.text(state, x + 25, 314, {
        align: 'center',
        size: 9,
        colour: state === 'боится' ? colours.good : colours.bad,
      });
      blocks.hit({ x, y: 274, width: 54, height: 44 }, elem, {
        act: () => range.rangeElemStep(row, elem),
        label: ELEMENTS[elem].name,
      });
    });
    // The preview is indexed by waves that have enemies, so the empty ones before this wave must
    // not be counted. With waves of 2, 0 and 1 enemies, the third has one filled wave ahead of it
    // and is read at index 1. If there is nothing at that place, the line of numbers is left out.
    const [shown] =
      range.rangePreview()[range.waves.slice(0, range.wave).filter((wave) => wave.length).length]?.slice(this.row) ??
      [];
    if (shown)
      blocks.text(
        `Здоровье ${shown.start} из ${shown.hp}, сила ${shown.atk}, стойкость ${shown.def}, скорость ${shown.spd}`,
        14,
        342,
        { colour: colours.dim },
      );
    blocks.button(14, 354, 130, 24, 'Убрать врага', 'take', {
      act: () => {
        range.rangeTake(this.row);
        // The choice moves to the enemy before the one taken away and stops at 0: taking away
        // place 2 selects place 1.
        this.row = Math.max(0, this.row - 1);
      },
    });
  }

  private drawSide(): void {
    const { ui, range } = this;
    const { blocks } = ui;
    const x = 462;
    const sets = Object.keys(RANGE_SETS);
    // A name that is not among the sets gives -1, so the next press loads the first one. The
    // remainder in the press brings the last set round to the first.
    const now = sets.indexOf(this.set);
    blocks.button(x, 38, 164, 24, `Набор: ${this.set ? RANGE_SETS[this.set]!.name : 'свой'}`, 'set', {
      act: () => {
        this.set = sets[(now + 1) % sets.length]!;
        range.rangeLoadSet(this.set);
        // The loaded waves may be shorter than the old ones, so the choice starts again at the
        // first place.
        this.row = 0;
      },
    });
    blocks.button(x, 70, 164, 24, `Место: ${range.cond.bg === 'auto' ? 'само' : range.cond.bg}`, 'bg', {
      act: () => range.rangeStepCond('bg', 1),
    });
    blocks.button(x, 98, 164, 24, `Музыка: ${range.cond.music === 'auto' ? 'сама' : range.cond.music}`, 'music', {
      act: () => range.rangeStepCond('music', 1),
    });
    (Object.keys(rangeHacks) as RangeHack[]).forEach((hack, index) => {
      const isOn = range.hack.has(hack);
      blocks.button(x, 134 + index * 28, 164, 24, `${isOn ? '✓ ' : ''}${rangeHacks[hack]}`, hack, {
        isActive: isOn,
        act: () => range.turnHack(hack),
      });
    });
    // Seed 0 means a random start, so a plain truth test is enough to choose the label.
    blocks.button(x, 234, 164, 24, range.cond.seed ? `Зерно: ${range.cond.seed}` : 'Зерно: случайное', 'seed', {
      act: () =>
        ui.panels.ask(
          'Число, с которого всё начнётся; 0: случайное',
          String(range.cond.seed),
          (text) => range.sow(Number(text)),
          9,
        ),
    });
    blocks.button(x, 262, 164, 24, `Отряд начинает: ${range.cond.hp}%`, 'hp', { act: () => range.rangeStepHp() });
    // With no enemy in any wave there is nothing to fight, and both the single fight and the
    // hundred are shut.
    const isEmpty = range.waves.every((wave) => wave.length === 0);
    blocks.button(x, 290, 164, 36, 'В бой', 'fight', { isMain: true, isDisabled: isEmpty, act: () => this.fight() });
    blocks.button(x, 332, 164, 28, 'Сто боёв подряд', 'batch', {
      isDisabled: isEmpty,
      act: () => {
        // This only sets the series up. The fights are played bit by bit in drawBatch, which is
        // why the page changes at once.
        range.rangeBatchStart(100);
        this.page = 'batch';
      },
    });
    blocks.button(x, 436, 164, 28, 'Назад', 'back', { act: () => ui.closeScreen() });
    blocks.button(14, 436, 130, 28, 'Кто дерётся', 'crew', { act: () => void (this.page = 'crew') });
    blocks.text(range.crew.map((id) => ui.game!.kitOf(id).name).join(', '), 154, 448, { size: 11, most: 300 });
    blocks.text(
      `${range.own ? 'Уровни свои' : 'Все на восьмидесятом уровне'}. Не дольше ${cycleLimit} кругов.`,
      154,
      462,
      { size: 10, colour: colours.dim, most: 300 },
    );
  }

  private drawCrew(): void {
    const { ui, range } = this;
    const { blocks } = ui;
    Object.keys(ui.game!.state.roster).forEach((id, index) => {
      const [x, y] = [20 + (index % 12) * 50, 44 + Math.floor(index / 12) * 62];
      // The range has its own crew, apart from the one on the journey, and the gold frame follows
      // it. rangeTeam may refuse a press, and its answer picks the sound.
      const isIn = range.crew.includes(id);
      blocks.pen.drawImage(headPicture(id, 44), x, y);
      blocks.bevel(x, y, 44, 44, isIn ? colours.gold : '#4a4080', undefined, isIn ? 2 : 1);
      blocks.text(range.own ? String(ui.game!.state.roster[id]!.lvl) : '80', x + 22, y + 56, {
        align: 'center',
        size: 9,
        colour: colours.dim,
      });
      blocks.hit({ x, y, width: 44, height: 58 }, `of${id}`, {
        act: () => ui.play(range.rangeTeam(id) ? 'place' : 'no'),
        label: ui.game!.kitOf(id).name,
      });
    });
    blocks.button(14, 436, 130, 28, 'Назад', 'back', { act: () => this.back() });
    blocks.button(154, 436, 200, 28, range.own ? 'Уровни: свои' : 'Уровни: все 80', 'own', {
      act: () => range.turnLevels(),
    });
    blocks.button(364, 436, 180, 28, 'Те, кто в пути', 'journey', { act: () => range.callJourneyCrew() });
  }
  /**
   * Key in RANGE_SETS of the set last loaded with the button in drawSide. The screen keeps it and
   * the range does not, so a newly opened screen starts without one.
   */
  private set = '';

  private drawFoes(): void {
    const { blocks } = this.ui;
    Object.keys(ENEMIES).forEach((id, index) => {
      const [x, y] = [14 + (index % 10) * 62, 44 + Math.floor(index / 10) * 84];
      blocks.pen.drawImage(headPicture(id, 54, true), x, y);
      blocks.bevel(x, y, 54, 54, ENEMIES[id]!.boss ? colours.gold : colours.line);
      blocks.text(ENEMIES[id]!.name, x + 27, y + 66, { align: 'center', size: 8, most: 58 });
      blocks.hit({ x, y, width: 54, height: 70 }, `pick${id}`, {
        label: ENEMIES[id]!.name,
        act: () => {
          // The enemy goes to the place chosen on the waves page, whether filled or free, and then
          // that page comes back with the same place selected.
          this.range.rangePut(id, this.row);
          this.page = 'waves';
        },
      });
    });
    blocks.button(14, 436, 130, 28, 'Назад', 'back', { act: () => this.back() });
  }

  private drawReport(report: RangeReport): void {
    const { blocks, game } = this.ui;
    blocks.text(reportWords[report.kind], 320, 64, {
      align: 'center',
      bold: true,
      serif: true,
      size: 26,
      colour: colours.gold,
    });
    // A first break of 0 means no guard was broken and is put into words, hence the || here; ??
    // would let the 0 through.
    const rows: readonly (readonly [string, string | number])[] = [
      ['Круги', report.cycles],
      ['Урон всего', report.total],
      ['Урон за круг', report.perCycle],
      ['Сломано защит', report.breaks],
      ['Первая сломана на круге', report.firstBreak || 'не сломана'],
      ['Получено урона', report.taken],
      ['Упало своих', report.downs],
      ['Ходов', report.turns],
      ['Враги сами', report.selfKills],
      ['Волна', `${report.wave} из ${report.waves}`],
      ['Зерно', report.seed],
    ];
    rows.forEach(([name, value], index) => {
      blocks.text(name, 24, 100 + index * 22, { colour: colours.dim });
      blocks.text(String(value), 290, 100 + index * 22, { align: 'right', bold: true });
    });
    // Bars are measured against the hero with the most damage: 500 beside a best of 1000 fills
    // half. The 1 keeps the division sound when nobody did any damage, and gives a proper number
    // when the list is empty.
    const most = Math.max(1, ...report.heroes.map(({ damage }) => damage));
    report.heroes.forEach(({ id, damage }, index) => {
      const y = 92 + index * 52;
      blocks.pen.drawImage(headPicture(id, 42), 330, y);
      blocks.text(game!.kitOf(id).name, 382, y + 14);
      blocks.bar(382, y + 22, 230, 10, damage / most, '#f0a050');
      blocks.text(String(damage), 612, y + 14, { align: 'right' });
    });
    // Enemies still there at the end are listed with the health they have left. After a peaceful
    // end they are said to have gone, otherwise to have remained.
    if (report.foes.length)
      blocks.wrap(
        `${report.kind === 'left' ? 'Ушли' : 'Остались'}: ${report.foes.map(({ id, hp }) => `${ENEMIES[id]!.name} ${hp}%`).join(', ')}`,
        330,
        322,
        290,
      );
    if (report.edited || report.hacked)
      blocks.text(
        [report.edited && 'враги изменены', report.hacked && 'помощь включена'].filter(Boolean).join(', '),
        24,
        360,
        { colour: colours.bad },
      );
    blocks.button(240, 436, 160, 28, 'Понятно', 'ok', { isMain: true, act: () => this.back() });
  }

  private drawBatch(): void {
    const { blocks } = this.ui;
    const { range } = this;
    const until = performance.now() + 8;
    // Plays fights for about 8 milliseconds on each drawing, so the screen stays alive through the
    // series. The clock is read before each step, so the last step may run over. The loop also
    // ends when a step reports nothing more to do. Within this class only this page moves the
    // series on.
    while (performance.now() < until && range.rangeBatchStep());
    // There is a batch by now, because rangeBatchStart is called before the page is turned to this
    // one.
    const { done, n, win, left, lose, limit, cycles } = range.batch!;
    blocks.text(`Боёв: ${done} из ${n}`, 320, 80, {
      align: 'center',
      bold: true,
      serif: true,
      size: 24,
      colour: colours.gold,
    });
    blocks.bar(120, 104, 400, 14, done / n, '#8a6ad8');
    const rows: readonly (readonly [string, number, string])[] = [
      ['Победы', win, '#60d888'],
      ['Ушли миром', left, '#f0d070'],
      ['Поражения', lose, '#f07080'],
      ['Не успели', limit, '#90a0c0'],
    ];
    rows.forEach(([name, count, colour], index) => {
      blocks.text(name, 120, 156 + index * 36);
      // Shares are taken of the fights done so far, not of the whole series: 10 victories in 20
      // fights fill half the bar, even with 80 to go. Before the first fight is done the bar is
      // empty, which avoids dividing by zero.
      blocks.bar(240, 145 + index * 36, 240, 12, done ? count / done : 0, colour);
      blocks.text(String(count), 520, 156 + index * 36, { align: 'right', bold: true });
    });
    // Average, least and most cycles make sense only after one fight at least. A sum of 47 over 10
    // fights reads as 4,7.
    if (done)
      blocks.text(
        `Кругов: в среднем ${(cycles.sum / done).toFixed(1).replace('.', ',')}, от ${cycles.min} до ${cycles.max}`,
        320,
        330,
        { align: 'center' },
      );
    blocks.button(240, 436, 160, 28, 'Назад', 'ok', { isMain: true, act: () => this.back() });
  }
}
