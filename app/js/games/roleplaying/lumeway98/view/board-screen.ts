/*
 * Runs a four-player seating game on canvas, from its menu to the replay of each round. openBoard
 * finds or makes the HubScreen for a table code; the hub owns the BoardGame, and BoardScreen is a
 * view that can be closed and rebuilt around it. Presses on the board call the game's rules, and
 * the next frame draws whatever they changed. A round is settled in full by endRound before
 * drawClash replays its blows, so skipping the replay alters nothing. When the game is over,
 * BoardScreen closes itself and calls back to the hub, which settles the reward and shows the end
 * screen.
 */
import { Pops } from '#kits/games/pops.ts';
import { fillBox } from '#lib/canvas.ts';
import {
  costOf,
  type Difficulty,
  difficulties,
  GIFTS,
  type Gift,
  giftWords,
  LINKS,
  PERKS,
  POOL,
  RANKS,
  seats,
  WEEKS,
} from '../data/board.ts';
import { CHARS } from '../data/chars.ts';
import { PATHS } from '../data/elements.ts';
import { type Blow, BoardGame, type Clash, giftsAt, isMisplaced, type Piece, places, playFor } from '../rules/board.ts';
import { emptyBank, endTable, rankOf } from '../rules/table.ts';
import type { UI } from '../ui.ts';
import { BoardEndScreen } from './board-end.ts';
import { Effects } from './effects.ts';
import { battleGroundPicture, headPicture, heroPicture } from './pictures.ts';
import { colours, type Screen } from './ui-kit.ts';

/**
 * Top left corner of the first seat. The table top, the seats and the gift arrows are all measured
 * from it, so moving it moves them together.
 */
const boardAt = { x: 36, y: 194 } as const;
/** From one seat to the next, with room for what the two give each other. */
const step = { x: 98, y: 72 } as const;
const face = 64;
/** As short as it must be between two seats. */
const shortGift: Readonly<Record<Gift['stat'], readonly [word: string, colour: string]>> = {
  atk: ['сила', '#ffa078'],
  hp: ['жизнь', '#78e898'],
  spd: ['ход', '#88d0ff'],
  crit: ['глаз', '#ffe070'],
  leech: ['чай', '#f0a8d0'],
  guard: ['щит', '#c0c8e0'],
};
/**
 * Indexed directly by a piece's cost, so the first entry merely keeps costs 1 to 5 in line with
 * their colours.
 */
const costColours = ['', '#a8b0c0', '#70c888', '#68a0f0', '#c080f0', '#f8c050'] as const;

/**
 * The code is what ties a table together: it is the key in ui.tables, picks a fixed difficulty and
 * finds the host. One's own table has no Table object and goes under the empty code.
 */
export interface Table {
  code: string;
  simulation: string;
}
/**
 * Codes listed here start at once with their difficulty; a table with another code lets the player
 * choose.
 */
const tableDifficulty: Readonly<Record<string, Difficulty>> = { M47K: 'hard', OWL2: 'easy', BR98: 'normal' };

/**
 * Whole weeks since the Unix epoch in UTC. The epoch fell on a Thursday, so the number goes up at
 * midnight UTC between Wednesday and Thursday, not on Monday.
 */
const weekOf = (now = new Date()) => Math.floor(now.getTime() / (7 * 24 * 3600 * 1000));

/** Who sits at a friend's table: the host first, then others from the network, else people of the train. */
function rivalsAt(code: string): string[] {
  // Works without a network: with no Orvanet object both lists are empty and the three fixed names
  // fill the seats. They also guarantee three rivals at any time, since the Set drops repeats
  // before the cut. A host and one friend online give host, friend, 'Дравик'.
  const { tables = [], friends } = window.Orvanet ?? {};
  const table = tables.find((one) => one.code === code);
  const others = (friends?.list ?? []).filter(({ on, name }) => on && name !== table?.host).map(({ name }) => name);
  const names = [...(table ? [table.host] : []), ...others, 'Дравик', 'Квиллана', 'Проводница'];
  return [...new Set(names)].slice(0, 3);
}

/** Letters of light that run along the top. */
function ticker(ui: UI, entries: readonly string[], time: number): void {
  const { blocks } = ui;
  fillBox(blocks.pen, '#000000', 0, 0, 640, 16);
  const text = `${entries.join(' ◆ ')} ◆ `;
  // At least 1, because the loop below advances by this width and would never end on 0.
  const width = Math.max(1, blocks.measure(text, { size: 11 }));
  // The text slides left 40 pixels a second and wraps after its own width. At 10 seconds and a
  // width of 300 the offset is 400 % 300 = 100, so copies start at -100, 200 and 500 and leave no
  // gap.
  for (let x = -((time * 40) % width); x < 640; x += width)
    blocks.text(text, x, 12, { size: 11, colour: '#ffb040', shadow: false });
  blocks.pen.fillStyle = 'rgba(0,0,0,0.45)';
  for (let y = 1; y < 16; y += 3) blocks.pen.fillRect(0, y, 640, 1);
}

const rules = `За столом четверо. Каждый раунд к вам подсаживаются пятеро: зовите кого хотите, пока есть монеты. Трое одинаковых становятся одним, но со звездой.

Сажайте в два ряда. Передний принимает удары, задний их раздаёт. Красный «!» значит: не его ряд, он стесняется и слабее.

Главное: сосед справа получает от сидящего одно, сосед слева другое. Поменяйте двоих местами, и выйдет совсем иначе. У некоторых пар есть своя история, и задом наперёд она тоже работает.

Раунд играется сам. Кто проиграл, теряет жизни. Кто остался, тот и приехал.`;

/** Paragraphs in a window of their own; whatever one presses closes it. */
class RulesScreen implements Screen {
  isClear = true;
  private readonly ui: UI;
  private readonly title: string;
  private readonly text: string;

  constructor(ui: UI, title = 'Правила', text = rules) {
    this.ui = ui;
    this.title = title;
    this.text = text;
  }
  /**
   * Takes whatever key comes and reports it as handled, so no key needs a case of its own here.
   */
  key(): boolean {
    this.ui.closeScreen();
    return true;
  }
  draw(): void {
    const { blocks } = this.ui;
    fillBox(blocks.pen, 'rgba(6,4,18,0.8)', 0, 0, 640, 480);
    blocks.panel(60, 50, 520, 380, { name: this.title });
    blocks.wrap(this.text, 76, 96, 488, { size: 12 });
    blocks.text('Esc', 76, 418, { bold: true, colour: colours.gold });
    blocks.text('Назад', 104, 418, { colour: colours.dim });
    blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'rules', { act: () => this.ui.closeScreen() });
  }
}

/** Where a game begins, and everything that one may want to know before. */
export class HubScreen implements Screen {
  private readonly ui: UI;
  readonly table: Table | undefined;
  private time = 0;
  private run: BoardGame | undefined;
  private isChoosing = false;

  constructor(ui: UI, table?: Table) {
    this.ui = ui;
    this.table = table;
  }

  /** No save tells it. */
  get isPlaying(): boolean {
    return this.run !== undefined;
  }
  private get state() {
    return this.ui.game!.state.board;
  }
  private tell(title: string, text: string): void {
    this.ui.show(new RulesScreen(this.ui, title, text));
  }

  /**
   * Starts a fresh game and replaces whatever run held. The seed is shifted by one so that it is
   * not 0, and the rank is worked out from the wins at this moment, so a rise in rank counts from
   * the next game on.
   */
  begin(difficulty: Difficulty): void {
    const { game } = this.ui;
    this.isChoosing = false;
    const rivals = rivalsAt(this.table?.code ?? '');
    this.run = new BoardGame({
      seed: Math.floor(game!.random() * 1e9) + 1,
      difficulty,
      rivals,
      week: weekOf(),
      rank: rankOf(this.state.wins),
    });
    this.enter();
  }
  /**
   * Builds a new BoardScreen around the same run. The game itself resumes where it stood, but a
   * piece in hand or a replay half watched belongs to the old screen and is gone.
   */
  private enter(): void {
    this.ui.show(new BoardScreen(this.ui, this.run!, () => this.end()));
  }

  /**
   * BoardScreen calls this after closing itself, so the end screen goes on top of the hub. run is
   * cleared first, which makes isPlaying false and lets the menu offer a new game; the local copy
   * still serves the reward, the sound and the end screen.
   */
  private end(): void {
    const played = this.run!;
    this.run = undefined;
    const reward = endTable(this.ui.game!, played);
    this.ui.play(played.me.place === 1 ? 'win' : 'lose');
    this.ui.show(
      new BoardEndScreen(this.ui, played, reward, () => {
        // The end screen has to go before begin shows the next board. Going through begin, at the
        // same difficulty, also picks the rivals, week and rank afresh.
        this.ui.closeScreen();
        this.begin(played.difficulty);
      }),
    );
  }

  key(code: string): boolean {
    if (code !== 'KeyR') return false;
    this.tell('Правила', rules);
    return true;
  }
  /**
   * Steps out of the difficulty list first, and leaves the hub on the next press.
   */
  back(): void {
    if (this.isChoosing) this.isChoosing = false;
    else this.ui.closeScreen();
  }
  /**
   * The board replaced the music with its own, so leaving puts back the song the player had chosen
   * or, failing that, the map's.
   */
  close(): void {
    this.ui.sound.music(this.ui.game!.state.song || this.ui.journey!.map.music);
  }

  /**
   * Called anew on each frame that shows the menu, so names, the bank and the disabled state
   * follow the current state. The texts passed to tell are built each time too, which is why
   * anything with an effect, such as emptying the bank, must stay inside act.
   */
  private entries(): { id: string; name: string; act(): void; isDisabled?: boolean }[] {
    const { ui, state, run } = this;
    const week = WEEKS[weekOf() % WEEKS.length]!;
    const rank = rankOf(state.wins);
    const tell = (title: string, text: string) => () => this.tell(title, text);
    return [
      { id: 'go', name: run ? 'Продолжить партию' : 'Сесть за стол', act: () => (run ? this.enter() : this.choose()) },
      {
        id: 'quit',
        name: 'Сдать партию',
        isDisabled: !run,
        // Giving up drops the run without going through end, so there is no reward and nothing is
        // recorded by endTable. The answer comes later, so run is cleared in the callback and not
        // here.
        act: () =>
          void ui.panels.question('Встать из-за стола? Партия не запомнится.').then((isSure) => {
            if (isSure) this.run = undefined;
          }),
      },
      { id: 'rules', name: 'Правила', act: tell('Правила', rules) },
      {
        id: 'guide',
        name: 'Кто как играет',
        act: tell(
          'Кто как играет',
          Object.entries(GIFTS)
            .map(
              ([path, { does, isFront }]) =>
                `${PATHS[path as keyof typeof PATHS].name} (${isFront ? 'вперёд' : 'назад'}): ${does}.`,
            )
            .join('\n'),
        ),
      },
      {
        id: 'links',
        name: 'Связи',
        act: tell(
          'Связи',
          LINKS.map(
            ({ pair, name, turned }) =>
              `${pair.map((id) => CHARS[id as keyof typeof CHARS].name).join(' и ')}: «${name}», а наоборот «${turned}»`,
          ).join('\n'),
        ),
      },
      { id: 'lineups', name: 'Кого с кем', act: tell('Кого с кем', lineups) },
      {
        id: 'perks',
        name: 'Мелочи',
        act: tell(
          'Мелочи',
          `Перед четвёртым, восьмым и двенадцатым раундом выбирают одну из трёх.\n\n${PERKS.map(({ name, about }) => `${name}: ${about}`).join('\n')}`,
        ),
      },
      {
        id: 'profit',
        name: 'Откуда монеты',
        act: tell(
          'Откуда монеты',
          'Пять за раунд. По одной с каждых десяти накопленных, но не больше пяти. За полосу побед или поражений до трёх: здесь жалеют всех. Победа сама по себе стоит одну.',
        ),
      },
      {
        id: 'bank',
        name: `Копилка: ${state.bank}`,
        // Opening this entry is what empties the bank. When that yields no jade, the window
        // explains the exchange instead of reporting a sum of 0.
        act: () => {
          const jade = emptyBank(ui.game!);
          this.tell(
            'Копилка',
            jade
              ? `Высыпали. Вышло нефрита: ${jade}.`
              : 'Монеты, которые вы не потратили за столом, падают сюда. Десять монет: один нефрит.',
          );
        },
      },
      {
        id: 'week',
        name: week.name,
        act: tell(
          week.name,
          `${week.about}\nНа следующей неделе: ${WEEKS[(weekOf() + 1) % WEEKS.length]!.name.toLowerCase()}.`,
        ),
      },
      {
        id: 'asc',
        name: `Чин: ${RANKS[rank]}`,
        act: tell(
          'Чины',
          `${RANKS.map((name, index) => `${index === rank ? '▶ ' : ''}${name}: побед ${index * index}`).join('\n')}\n\nЧем выше чин, тем больше монет у соперников на первый раунд.`,
        ),
      },
      {
        id: 'rankRew',
        name: 'Награды',
        act: tell(
          'Награды',
          'Первое место: 60 нефрита и пропуск. Второе: 30. Третье: 15. Четвёртое: 5 и хорошая история.',
        ),
      },
      {
        id: 'hist',
        name: 'Как было',
        act: tell('Как было', state.history.join('\n') || 'Вы ещё ни разу не садились.'),
      },
      { id: 'close', name: 'Уйти от стола', act: () => ui.closeScreen() },
      ...this.waiting.map(({ table }) => ({
        id: `wait${table?.code ?? ''}`,
        name: `Ждёт партия: ${table ? `стол ${table.code}` : 'ваш стол'}`,
        // This hub closes before the other table's opens, so hubs replace one another instead of
        // piling up.
        act: () => {
          ui.closeScreen();
          openBoard(ui, table);
        },
      })),
    ];
  }

  /** Games that one has got up from, at other tables; there is room for two. */
  private get waiting(): HubScreen[] {
    // The limit comes from the layout. The 14 fixed entries and two more fill eight rows of two,
    // the last one ending at 124 + 7 * 44 + 36 = 468 of 480 pixels; a ninth row would start at 476
    // and run off the bottom.
    return [...this.ui.tables.values()].filter((hub) => hub !== this && hub.isPlaying).slice(0, 2);
  }

  /**
   * For M47K this starts a hard game straight away. Otherwise it just sets a flag, and the next
   * draw lists the difficulties in place of the menu.
   */
  private choose(): void {
    const fixed = this.table && tableDifficulty[this.table.code];
    if (fixed) this.begin(fixed);
    else this.isChoosing = true;
  }

  draw(seconds: number): void {
    const { ui } = this;
    const { blocks } = ui;
    this.time += seconds;
    blocks.panel(0, 0, 640, 480);
    for (let i = 0; i < 12; i++) {
      // The time term moves all twelve faces one place along POOL every three seconds. The factor
      // 5 keeps neighbours in the grid from being neighbours in POOL, and the modulo wraps around
      // whatever its length.
      const id = POOL[(i * 5 + Math.floor(this.time / 3)) % POOL.length]!;
      blocks.pen.globalAlpha = 0.18;
      blocks.pen.drawImage(headPicture(id, 92), 20 + (i % 6) * 102, 150 + Math.floor(i / 6) * 150);
      // Put back at once, or the title and buttons would be drawn just as faint.
      blocks.pen.globalAlpha = 1;
    }
    blocks.text('РУБЕЖ', 320, 74, { align: 'center', bold: true, serif: true, size: 44, colour: colours.gold });
    blocks.text(
      this.table
        ? `Стол ${this.table.code}: ${rivalsAt(this.table.code).join(', ')}`
        : 'Настольная игра дальних поездов',
      320,
      98,
      { align: 'center', colour: colours.dim },
    );
    // Both lists are brought to one shape, so a single loop below lays out either of them.
    const entries = this.isChoosing
      ? (Object.keys(difficulties) as Difficulty[]).map((id) => ({
          id,
          name: `Сложность: ${difficulties[id].name}`,
          act: () => this.begin(id),
          isDisabled: false,
        }))
      : this.entries();
    entries.forEach(({ id, name, act, isDisabled }, index) => {
      // The menu fills two columns row by row. Difficulties stand in one: column 0.5 gives x = 110
      // + 107.5 = 217.5, which centres a 205 wide button on 320, and they start one row lower.
      const [column, row] = this.isChoosing ? [0.5, index + 1] : [index % 2, Math.floor(index / 2)];
      blocks.button(110 + column * 215, 124 + row * 44, 205, 36, name, id, { act, isDisabled, isMain: index === 0 });
    });
    ticker(
      ui,
      [
        WEEKS[weekOf() % WEEKS.length]!.name,
        `Партий: ${this.state.games}`,
        `Побед: ${this.state.wins}`,
        'Просим не дышать на соседа слева',
        'R правила',
      ],
      this.time,
    );
  }
}

const lineups = `«Чай и плечо». Впереди Заслон и Напор, сзади Забота и Остриё. Скучно, зато доезжает.

«Хоровод». Два Созвучия по краям заднего ряда, между ними два Разлива. Бьёт раньше, чем понимают.

«Шёпот». Помеха слева от Острия: она показывает слабое место, он в него попадает. Поменяйте их местами, и он точит нож, а она слушает. Тоже неплохо.`;

/** A game at the table: seats, neighbours who would sit down, and the round as it goes. */
class BoardScreen implements Screen {
  private readonly ui: UI;
  private readonly game: BoardGame;
  private readonly finish: () => void;
  /**
   * The piece picked up by a press on a seat or the bench, waiting for a second press to say where
   * it goes. It stays in its old place in the game meanwhile, and is compared by reference, so it
   * must be the game's own object.
   */
  private held: Piece | undefined;
  private time = 0;
  private readonly effects = new Effects();
  private readonly pops = new Pops({ font: 'bold {size}px Verdana, sans-serif' });
  /** The blow that was last seen to land. */
  private struck = -1;
  /**
   * The replay in progress, or undefined while the board can be played. at counts the blows
   * already shown, left is the seconds until the next one and goes below 0 after the last. hp is
   * keyed by side and then seat, so '13' is seat 3 of side 1. side tells which of the two is the
   * player.
   */
  private show:
    | { clash: Clash; at: number; left: number; hp: Map<string, number>; blow: Blow | undefined; side: 0 | 1 }
    | undefined;
  /**
   * Keeps finish from being called twice, which would settle the reward twice, should draw run
   * again after the game is over.
   */
  private isFinished = false;

  constructor(ui: UI, game: BoardGame, finish: () => void) {
    this.ui = ui;
    this.game = game;
    this.finish = finish;
    ui.sound.music('diner');
  }

  /**
   * Enter and Space are taken only while a replay runs, to cut it short. At other times they are
   * reported as unhandled.
   */
  key(code: string): boolean {
    if (code === 'KeyR') {
      this.ui.show(new RulesScreen(this.ui));
      return true;
    }
    if (this.show && ['Enter', 'Space'].includes(code)) {
      this.endShow();
      return true;
    }
    return false;
  }
  back(): void {
    if (this.held) this.held = undefined;
    else this.ui.closeScreen(); // The game waits in the hub.
  }

  /**
   * First press picks up, second press puts down. With nothing held, an empty seat leaves held
   * undefined. With a piece held, its own seat counts as putting it back and skips game.put; a
   * refusal by game.put brings the toast about capacity. The piece is let go either way, so
   * another try starts with picking it up again.
   */
  private press(at: number): void {
    const { game, held } = this;
    const piece = game.me.board[at];
    if (!held) this.held = piece;
    else {
      const isPut = held === piece || game.put(game.me, held, at);
      if (!isPut) this.ui.blocks.toast(`За столом пока ${game.capacity(game.me)} мест`);
      this.ui.play(isPut ? 'place' : 'no');
      // Looks at the seat after the move, so the extra sound comes when the piece now receives a
      // gift from a linked neighbour.
      if (isPut && giftsAt(game.me.board, at).some(({ isLink }) => isLink)) this.ui.play('link');
      this.held = undefined;
    }
  }

  /** Whoever is called sits down at once, in the row where they like it best, as long as there are seats. */
  private buy(index: number): void {
    const { game } = this;
    const { me } = game;
    // Read before buying, since the id is needed afterwards to find the newcomer on the bench.
    const id = me.shop[index];
    const isBought = game.buy(me, index);
    this.ui.play(isBought ? 'coin' : 'no');
    const piece = isBought && me.bench.find((one) => one.id === id);
    // Leaves the piece on the bench when the table is full, and does nothing if the purchase
    // failed or no piece with this id is there.
    if (!piece || game.count(me) >= game.capacity(me)) return;
    // Numbers of the empty seats in order. flatMap skips holes in an array, so empty seats have to
    // be stored as undefined for this to find them.
    const free = me.board.flatMap((one, at) => (one ? [] : [at]));
    // The first free seat in a suitable row wins, else the first free one. With seats 1, 4 and 5
    // free and the piece misplaced at 1, it goes to 4. The fallback needs at least one empty seat,
    // so capacity must not exceed the number of seats.
    game.put(me, piece, free.find((at) => !isMisplaced(piece, at)) ?? free[0]!);
  }

  /**
   * Refuses an empty table before anything changes. After that endRound settles the round, and
   * this method only prepares its replay from game.last; with no clash to show, the board simply
   * stays up.
   */
  private play(): void {
    const { game } = this;
    if (game.count(game.me) === 0) {
      this.ui.blocks.toast('Посадите хоть кого-нибудь');
      return;
    }
    this.held = undefined;
    game.endRound();
    const { last } = game;
    this.ui.play('round');
    if (!last) return;
    // Everyone starts at full health. The replay then writes over these numbers and leaves
    // clash.start as it was, since the bars still divide by the full value from there.
    const hp = new Map(
      last.clash.start.flatMap((side, index) =>
        side.map(({ at, hp: full }): [string, number] => [`${index}${at}`, full]),
      ),
    );
    this.show = { clash: last.clash, at: 0, left: 0.4, hp, blow: undefined, side: last.isTurned ? 1 : 0 };
  }

  /**
   * Reached from the keys, the skip button and the end of the replay, and show must be set in each
   * case. clash.won below 0 is a draw; otherwise it names a side, and the player has won when that
   * equals show.side.
   */
  private endShow(): void {
    const { clash, side } = this.show!;
    this.show = undefined;
    const isWon = clash.won === side;
    this.ui.notice(
      clash.won < 0 ? 'Ничья: все устали' : isWon ? 'Раунд ваш' : `Раунд не ваш: ${this.game.me.lives} жизней`,
      isWon ? 'reward' : 'back',
    );
  }

  draw(seconds: number): void {
    const { ui, game } = this;
    const { blocks } = ui;
    this.time += seconds;
    blocks.pen.drawImage(battleGroundPicture('diner'), 0, 0, 640, 480);
    fillBox(blocks.pen, 'rgba(16,8,36,0.66)', 0, 0, 640, 480);
    ticker(
      ui,
      [
        `Раунд ${game.round}`,
        ...game.players.map(({ name, lives }) => `${name}: ${Math.max(0, lives)}`),
        WEEKS[game.week % WEEKS.length]!.name,
      ],
      this.time,
    );
    this.drawPlayers();
    // Must come before the check for the end of the game: the final round is over in the rules as
    // soon as it is played, yet its clash should still be watched before the end screen appears.
    if (this.show) {
      this.drawClash(seconds);
      return;
    }
    if (game.phase === 'over' && !this.isFinished) {
      this.isFinished = true;
      // Closing comes before finish, because finish shows the end screen, and closing afterwards
      // would act on that one instead.
      ui.closeScreen();
      this.finish();
      return;
    }
    this.drawBoard();
    if (game.phase === 'perk') this.drawPerks();
  }

  private drawPlayers(): void {
    const { blocks } = this.ui;
    this.game.players.forEach((player, index) => {
      const x = 12 + index * 156;
      fillBox(blocks.pen, index === 0 ? '#3c3280' : '#221b48', x, 22, 150, 32);
      blocks.text(player.name, x + 8, 36, {
        bold: true,
        size: 11,
        most: 134,
        colour: player.lives > 0 ? colours.text : colours.dim,
      });
      // The bar is full at 24 lives, so 12 fill half of it, and it changes colour at 8 or fewer.
      blocks.bar(x + 8, 42, 134, 6, player.lives / 24, player.lives > 8 ? '#60d888' : '#f07858');
    });
  }

  /**
   * One square for the shop, the seats and the bench alike, drawn and made pressable together. An
   * empty one still gets its press area, since a held piece may be put there.
   */
  private cell(
    piece: Piece | undefined,
    x: number,
    y: number,
    id: string,
    { act, isBad = false, size = face, label = '' }: { act(): void; isBad?: boolean; size?: number; label?: string },
  ): void {
    const { blocks } = this.ui;
    fillBox(blocks.pen, this.held && piece === this.held ? '#6a58c8' : 'rgba(12,8,32,0.65)', x, y, size, size);
    if (piece) {
      const isLarge = size >= 40;
      blocks.pen.drawImage(headPicture(piece.id, size - 8), x + 4, y + 2);
      blocks.bevel(x, y, size, size, costColours[costOf(piece.id)]!, undefined, 2);
      blocks.text('★'.repeat(piece.stars), x + size / 2, y + size - 3, {
        align: 'center',
        size: isLarge ? 10 : 7,
        colour: '#ffe070',
      });
      if (isBad)
        blocks.text('!', x + size - 9, y + (isLarge ? 14 : 10), {
          bold: true,
          size: isLarge ? 15 : 10,
          colour: '#ff5050',
        });
    } else blocks.bevel(x, y, size, size, '#3c3270');
    blocks.hit({ x, y, width: size, height: size }, id, { act, ...(label && { label }) });
  }

  /**
   * With a seat number it also lists what the piece receives there from its neighbours. Shop and
   * bench pass none, as nobody sits beside a piece there. Shares become percent: a gift by 0.15
   * reads +15%.
   */
  private aboutPiece(piece: Piece, at?: number): string {
    const { name, path } = CHARS[piece.id as keyof typeof CHARS];
    const { left, right, does } = GIFTS[path];
    const gifts =
      at === undefined
        ? []
        : giftsAt(this.game.me.board, at).map(
            ({ gift, from, isLink }) =>
              `${isLink ? '♥ ' : ''}${gift.name} (${CHARS[from as keyof typeof CHARS].name}): ${giftWords[gift.stat]} +${Math.round(gift.by * 100)}%`,
          );
    return [
      `${name}, ${PATHS[path].name}: ${does}.`,
      `Соседу справа: ${giftWords[right.stat]} +${Math.round(right.by * 100)}%. Слева: ${giftWords[left.stat]} +${Math.round(left.by * 100)}%.`,
      ...gifts,
    ].join('\n');
  }

  /** The table itself, who sits at it, and what passes from one to the other. */
  private drawTable(): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    const { board } = this.game.me;
    // Margins of 14 at the sides and 12 above and below surround the seats; the 28 and 24 in the
    // sizes are these margins twice. The width is 98 * 3 + 64 + 28 = 386, which fits four seats
    // across.
    const [x, y] = [boardAt.x - 14, boardAt.y - 12];
    const width = step.x * 3 + face + 28;
    const height = step.y + face + 24;
    pen.fillStyle = '#3a1e14';
    pen.beginPath();
    pen.roundRect(x, y + 5, width, height, 12);
    pen.fill();
    pen.fillStyle = '#8a5430';
    pen.beginPath();
    pen.roundRect(x, y, width, height, 12);
    pen.fill();
    for (let plank = 1; plank < 6; plank++)
      fillBox(pen, 'rgba(60,28,14,0.35)', x + 4, y + (plank * height) / 6, width - 8, 1);
    for (let at = 0; at < places; at++) {
      // Seats are numbered along the front row and then the back row. With four across, seat 5 is
      // column 1 of row 1, so it stands at 36 + 98 = 134 and 194 + 72 = 266.
      const [left, top] = [
        boardAt.x + (at % seats.across) * step.x,
        boardAt.y + Math.floor(at / seats.across) * step.y,
      ];
      const piece = board[at];
      this.cell(piece, left, top, `seat${at}`, {
        act: () => this.press(at),
        isBad: piece !== undefined && isMisplaced(piece, at),
        ...(piece && { label: this.aboutPiece(piece, at) }),
      });
      if (!piece)
        blocks.text(at < seats.across ? 'вперёд' : 'назад', left + face / 2, top + face / 2 + 4, {
          align: 'center',
          size: 10,
          colour: '#8a80b0',
        });
      // Draws the gap to the right of this seat, and just when both neighbours are there. The
      // column test keeps the end of the front row from being paired with the start of the back
      // row, whose numbers are adjacent.
      if (piece && at % seats.across < seats.across - 1 && board[at + 1]) this.drawGifts(at, left + face, top);
    }
  }

  /**
   * Needs pieces at both at and at + 1, since it reads the first gift in each direction without a
   * check. giftsAt lists what a seat receives, so the rightward gift is found at the right
   * neighbour and the leftward one at this seat.
   */
  private drawGifts(at: number, x: number, y: number): void {
    const { blocks } = this.ui;
    const { board } = this.game.me;
    const rightward = giftsAt(board, at + 1).filter(({ isFromLeft }) => isFromLeft);
    const leftward = giftsAt(board, at).filter(({ isFromLeft }) => !isFromLeft);
    const wide = step.x - face;
    for (const [index, gifts] of [rightward, leftward].entries()) {
      const [word, colour] = shortGift[gifts[0]!.gift.stat];
      const top = y + 18 + index * 28;
      blocks.text(word, x + wide / 2, top, { align: 'center', size: 9, bold: true, colour });
      blocks.pen.fillStyle = colour;
      blocks.pen.beginPath();
      // The gap is 98 - 64 = 34 wide. The upper arrow has its tail at x + 5 and its tip at x + 30;
      // the lower one runs from x + 29 to x + 4. back points from the tip towards the tail and
      // places the base of the head.
      const [tail, tip] = index === 0 ? [x + 5, x + wide - 4] : [x + wide - 5, x + 4];
      const back = index === 0 ? -6 : 6;
      blocks.pen.moveTo(tip, top + 6);
      blocks.pen.lineTo(tip + back, top + 2);
      blocks.pen.lineTo(tip + back, top + 10);
      blocks.pen.fill();
      // The shaft joins tail and head. A leftward arrow has its tail on the right, hence the min
      // and abs, which give both directions a positive width.
      blocks.pen.fillRect(Math.min(tail, tip + back), top + 5, Math.abs(tip + back - tail), 2);
    }
    if ([...rightward, ...leftward].some(({ isLink }) => isLink))
      blocks.text('♥', x + wide / 2, y + 39 + Math.sin(this.time * 4) * 1.5, {
        align: 'center',
        size: 15,
        colour: '#ff80b0',
      });
  }

  private drawBoard(): void {
    const { game, ui, held } = this;
    const { blocks } = ui;
    const { me } = game;
    blocks.text('Кто хочет подсесть', 40, 78, { colour: colours.dim, size: 11 });
    me.shop.forEach((id, index) => {
      const x = 40 + index * 78;
      // Shop entries are ids, not pieces, so a one-star piece is made for drawing on each frame.
      // Being a new object, it can never match held.
      const piece = id ? { id, stars: 1 } : undefined;
      this.cell(piece, x, 84, `shop${index}`, {
        size: 66,
        act: () => this.buy(index),
        ...(piece && { label: this.aboutPiece(piece) }),
      });
      if (id)
        blocks.text(`${costOf(id)} ●`, x + 33, 164, {
          align: 'center',
          bold: true,
          colour: me.gold >= costOf(id) ? colours.gold : colours.bad,
        });
    });
    this.drawTable();
    blocks.text('Ждут в коридоре', 40, 362, { size: 11, colour: colours.dim });
    for (let at = 0; at < 6; at++) {
      const piece = me.bench[at];
      this.cell(piece, 40 + at * 52, 368, `bench${at}`, {
        size: 46,
        // A held piece goes to the bench only by way of an empty place. Pressing an occupied one
        // just lets go of the held piece, without a swap, and with nothing held the press picks up
        // what is there.
        act: () => {
          if (held && !piece) ui.play(game.rest(me, held) ? 'place' : 'no');
          this.held = held ? undefined : piece;
        },
        ...(piece && { label: this.aboutPiece(piece) }),
      });
    }
    const x = 440;
    blocks.text(`${me.gold} ●`, x, 110, { bold: true, serif: true, size: 26, colour: colours.gold });
    blocks.text(`Раунд ${game.round}. За столом ${game.count(me)} из ${game.capacity(me)}`, x, 134, { size: 11 });
    blocks.button(x, 148, 180, 28, `Другие соседи: ${game.rerollPrice(me)} ●`, 'reroll', {
      isDisabled: me.gold < game.rerollPrice(me),
      act: () => ui.play(game.reroll(me) ? 'dice' : 'no'),
    });
    blocks.button(
      x,
      182,
      180,
      28,
      held ? `Проводить: ${CHARS[held.id as keyof typeof CHARS].name}` : 'Проводить',
      'sell',
      {
        isDisabled: !held,
        // held is certain to be set, because the button is disabled without it. It has to be
        // cleared after the sale, or a piece that has left could still be put on a seat.
        act: () => {
          game.sell(me, held!);
          this.held = undefined;
          ui.play('coin');
        },
      },
    );
    blocks.button(x, 216, 180, 28, 'Рассади сам', 'auto', {
      label: 'Проводница рассадит. Она видела много столов.',
      act: () => {
        playFor(game, me, 1);
        // The seating has been changed by playFor, so a piece picked up before is let go instead
        // of being moved from a place it may have left.
        this.held = undefined;
        ui.play('place');
      },
    });
    blocks.button(x, 258, 180, 44, 'Сыграть раунд', 'round', { isMain: true, act: () => this.play() });
    // Sources that would bring 0 are left out, so the list shows just what adds to the next
    // income.
    blocks.wrap(
      `Будет после раунда:\n${game
        .income(me)
        .filter(({ n }) => n)
        .map(({ name, n }) => `${name}: ${n}`)
        .join('\n')}`,
      x,
      326,
      186,
      { size: 11, colour: colours.dim },
    );
    // Each perk id the player owns must have an entry in PERKS, or reading its name would throw.
    blocks.text(me.perks.map((id) => PERKS.find((perk) => perk.id === id)!.name).join(', '), 40, 434, {
      size: 11,
      colour: '#c8b8ff',
    });
    blocks.text(
      held
        ? 'Теперь на место, где ему сидеть'
        : 'Зовите сверху. Чтобы пересадить: на сидящего, потом на место. R: правила',
      40,
      458,
      { size: 11, colour: colours.dim },
    );
  }

  /**
   * Drawn over the finished board while the game waits for a choice. The shade starts at 56, just
   * below the player strip, which ends at 54, so names and lives stay readable.
   */
  private drawPerks(): void {
    const { blocks } = this.ui;
    fillBox(blocks.pen, 'rgba(6,4,20,0.82)', 0, 56, 640, 424);
    // Has no action and lies over the whole board. It is added after the board's press areas and
    // before the perk buttons, so that those are the ones left to press.
    blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'cover');
    blocks.text('Одна мелочь на выбор', 320, 130, {
      align: 'center',
      bold: true,
      serif: true,
      size: 22,
      colour: colours.gold,
    });
    this.game.perkChoice.forEach((id, index) => {
      const { name, about } = PERKS.find((perk) => perk.id === id)!;
      // Three panels of 172 at steps of 184 run from 50 to 590, leaving equal margins.
      const x = 50 + index * 184;
      blocks.panel(x, 160, 172, 130, { name });
      blocks.wrap(about, x + 14, 208, 144);
      blocks.button(x + 26, 252, 120, 28, 'Взять', `perk${index}`, {
        isMain: index === 0,
        act: () => {
          this.game.choosePerk(id);
          this.ui.play('star4');
        },
      });
    });
  }

  /**
   * A blow names its giver by side and seat alone. The starting line-up is searched because it
   * keeps those who have fallen since; the giver must be in it.
   */
  private idOf({ start }: Clash, { from, fromSide }: Blow): string {
    return start[fromSide].find(({ at }) => at === from)!.id;
  }

  private drawClash(seconds: number): void {
    const show = this.show!;
    const { blocks } = this.ui;
    show.left -= seconds;
    // A loop, since a slow frame may cover several blows. Health and sound are handled for each of
    // them, but show.blow keeps the last, which alone gets poses and a number.
    while (show.left <= 0 && show.at < show.clash.blows.length) {
      const blow = show.clash.blows[show.at++]!;
      show.blow = blow;
      show.hp.set(`${blow.toSide}${blow.to}`, blow.left);
      // Spreads the blows over about six seconds, but never less than 0.025 seconds apart: 60
      // blows come every 0.1 seconds, while 300 take 7.5 seconds in all. Adding to left, not
      // setting it, carries over the time a late frame has overrun.
      show.left += Math.max(0.025, 6 / show.clash.blows.length);
      this.ui.play(blow.n < 0 ? 'heal' : 'hit_blow');
    }
    // Holds the last picture for 0.8 seconds after the final interval. A clash without blows ends
    // the same way, 1.2 seconds after it began.
    if (show.at >= show.clash.blows.length && show.left < -0.8) {
      this.endShow();
      return;
    }
    show.clash.start.forEach((side, index) => {
      const isMine = index === show.side;
      blocks.text(isMine ? 'Вы' : this.game.players[this.game.last!.rival]!.name, isMine ? 150 : 490, 96, {
        align: 'center',
        bold: true,
        size: 15,
        colour: colours.gold,
      });
      for (const { id, stars, at, hp } of side) {
        // The player's table is turned on its side here: the column becomes the height on screen
        // and the row the distance from the middle. A player's front seat in column 2 stands at x
        // = 238 - 12 = 226 and y = 186 + 140 = 326.
        const [column, row] = [at % seats.across, Math.floor(at / seats.across)];
        const now = show.hp.get(`${index}${at}`) ?? 0;
        const isHit = show.blow?.to === at && show.blow.toSide === index;
        const isHitting = show.blow?.from === at && show.blow.fromSide === index;
        const lean = isHitting ? (isMine ? 14 : -14) : 0;
        // The two tables face each other: front rows in the middle.
        const x = (isMine ? 238 - row * 98 : 402 + row * 98) + lean - column * 6;
        const y = 186 + column * 70;
        const pose = isHitting ? 'strike' : isHit ? 'hurt' : now > 0 ? 'stand' : 'down';
        const { canvas, x: middle, y: feet } = heroPicture(id, pose, '', 0.76);
        const { pen } = blocks;
        pen.save();
        pen.translate(x, y);
        pen.globalAlpha = now > 0 ? 0.3 : 0.12;
        pen.fillStyle = '#0a0618';
        pen.beginPath();
        pen.ellipse(0, 0, 20, 5, 0, 0, 2 * Math.PI);
        pen.fill();
        pen.globalAlpha = now > 0 ? 1 : 0.3;
        // Mirrors the rival's figures to face left. It follows the move to the figure's feet, so
        // each turns about its own middle and not about the edge of the canvas.
        if (!isMine) pen.scale(-1, 1);
        pen.drawImage(canvas, -middle, -feet);
        pen.restore();
        if (now > 0) blocks.bar(x - 20, y + 7, 40, 4, now / hp, isMine ? '#60d888' : '#f06878');
        blocks.text('★'.repeat(stars), x, y + 20, { align: 'center', size: 8, colour: '#ffe070' });
        // The same blow stays current for many frames, so its number in the sequence is
        // remembered, or each frame would start another burst and another number.
        if (isHit && this.struck !== show.at) {
          this.struck = show.at;
          if (show.blow!.n > 0)
            this.effects.strike(CHARS[this.idOf(show.clash, show.blow!) as keyof typeof CHARS].elem, x, y - 34, 0.7);
          // Healing has a negative n and is shown with the sign turned: -12 becomes a green '+12',
          // without the burst that a positive blow gets.
          this.pops.text(show.blow!.n < 0 ? `+${-show.blow!.n}` : String(show.blow!.n), x, y - 44, {
            colour: show.blow!.n < 0 ? colours.good : '#ffffff',
            size: 16,
            vy: -30,
            seconds: 0.7,
          });
        }
      }
    });
    // After both sides, so that bursts and numbers are not hidden by figures drawn later.
    this.effects.draw(blocks.pen, seconds);
    this.pops.step(seconds);
    this.pops.draw(blocks.pen);
    blocks.button(260, 440, 120, 28, 'Досмотрел', 'skip', { isMain: true, act: () => this.endShow() });
  }
}

export function openBoard(ui: UI, table?: Table): void {
  // A game waits on its own table for whoever comes back, however many others he has sat down at.
  const code = table?.code ?? '';
  const known = ui.tables.get(code);
  // A hub whose game has ended or never began is replaced by a new one, so what is kept between
  // visits is a game in progress and nothing else.
  const hub = known?.isPlaying ? known : new HubScreen(ui, table);
  ui.tables.set(code, hub);
  ui.show(hub);
  ui.sound.music('diner');
}
