/*
 * Opens the windows that lie over a running game and turns what the player picks there into calls
 * of the rules. The target of the use key enters through interact(), which talks, loots, picks up
 * or hands on to useThing(). Windows go through open(); lists whose rows change the game go
 * through live(), where a row acts first and then asks for a fresh list, so that the rows show the
 * state after the deed. The game is read through the UI, so one must be running before a method
 * that uses `g` is called.
 */
import type { Panel, PanelAction } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import { rob } from '../minds/wagons.ts';
import type { Container, Use } from '../places/records.ts';
import { consume, count, equip, isWorn, pickUp, take, unequip } from '../rules/bag.ts';
import { canTravel } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { goldText, ITEMS, WEAPONS } from '../rules/items.ts';
import type { Actor, Target, Wagon } from '../rules/records.ts';
import { FACTION_NAMES, SHOPS, SKILLS } from '../rules/tables.ts';
import {
  buy,
  buyPrice,
  fitPros,
  lootList,
  moodOf,
  putInto,
  sell,
  sellPrice,
  shopBuys,
  sleepAt,
  takeLine,
  tryHaggle,
} from '../rules/trade.ts';
import { resolveArrest } from '../story/discipline.ts';
import { lines } from '../story/guests.ts';
import { BOARD, CHRONICLE, LETTER, PAPERS, SIGNATURE } from '../story/people.ts';
import { accept, complete, cur, goalText, list } from '../story/quests.ts';
import { Chart } from './chart.ts';
import type { Action } from './controls.ts';
import { bad, button, paper } from './papers.ts';
import { Talk } from './talk.ts';
import type { UI } from './ui.ts';

const isRow = (one: Element): boolean => one instanceof HTMLButtonElement && !one.disabled;

/** What a thing is good for, in one number. */
function worth(id: string): string {
  // An id that ITEMS does not know gives an empty object here, and the text stays empty unless
  // WEAPONS has it. A weapon shows its damage before armour or healing is looked at; armour is a
  // share, so 0.15 reads as 15 %.
  const { armor, heal } = ITEMS[id] ?? {};
  if (WEAPONS[id]) return `урон ${WEAPONS[id].dmg}`;
  if (armor) return `защита ${Math.round(armor * 100)} %`;
  return heal ? `лечит ${heal}` : '';
}

type Source = Actor | Container | Wagon['cargo'];

const moodLines: Readonly<Record<string, string>> = {
  merry: 'Сегодня весело! Платим щедро!',
  usual: 'Обычный день! Цены тоже обычные!',
  grumpy: 'Не в духе! Скупка дешевле, зато ворчание бесплатно!',
  sleepy: 'Зевает! Можно торговаться шёпотом!',
};

/** The windows over the game: talk, bags, chests, counters, notes. */
export class Screens {
  readonly ui: UI;
  /**
   * Initializers run before the constructor body, so `ui` is still undefined when Talk receives
   * this object; Talk just stores it and looks `ui` up later.
   */
  readonly talk = new Talk(this);
  readonly chart = new Chart(this);

  constructor(ui: UI) {
    this.ui = ui;
  }

  get g(): Game {
    // The type hides that the title screen has no game: call it only from windows that belong to
    // play.
    return this.ui.game!;
  }

  /**
   * `more` is spread last, so a caller's actions replace the lone closing button rather than join
   * it. A null title leaves the heading out.
   */
  open(
    title: string | null,
    body: Panel['body'],
    { cls = '', ...more }: Pick<Panel, 'actions' | 'escape' | 'key'> & { cls?: string } = {},
  ): void {
    this.ui.panels.open({
      ...(title !== null && { title }),
      ...(body && { body }),
      className: `twn ${cls}`,
      actions: [{ label: 'Закрыть', act: () => {} }],
      ...more,
    });
  }

  close(): void {
    this.ui.panels.close();
  }

  note(title: string, text: string): void {
    if (!text) return;
    this.ui.audio.play('note');
    this.open(title || 'Записка', () => paper(this.ui.withKeys(text)), {
      cls: 'twn-note',
      actions: [{ label: 'Ясно', act: () => {} }],
    });
  }

  letter(): void {
    const body = () =>
      make('div', 'twn-paper', ...[...paper(LETTER).childNodes], make('p', 'twn-signature', SIGNATURE));
    this.open('Письмо, с которого всё началось', body, {
      cls: 'twn-note',
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  interact(t: Target | undefined): void {
    const { g, ui } = this;
    if (!t) return;
    if (t.kind === 'talk') {
      // Being an enemy is not enough for a refusal: he must also know of the player. An enemy who
      // does not yet know him still talks.
      if (hostile(g, t.obj, g.player) && t.obj.aware.get(g.player.id)?.known)
        g.msg(`${t.obj.name} не станет с вами разговаривать.`, bad);
      else this.talk.with(t.obj);
    } else if (t.kind === 'corpse') this.loot(t.obj, `Тело: ${t.obj.quad ? t.obj.title : t.obj.name}`);
    else if (t.kind === 'container') {
      ui.audio.play('chest');
      t.obj.open = true;
      this.loot(t.obj, t.obj.name);
    } else if (t.kind === 'wagon') this.lookInto(t.obj);
    else if (t.kind === 'drop') {
      pickUp(g, g.player, t.obj);
      ui.audio.play('pick');
    } else if (t.kind === 'sign') {
      g.msg(t.obj.text, '#f4dca0');
      ui.audio.play('page');
    } else if (t.kind === 'use') this.useThing(t.obj);
  }

  equip(id: string): void {
    if (equip(this.g, this.g.player, id)) this.ui.audio.play('equip');
  }

  // ── Counters, chests and bags ──

  /** A list that stays open while one takes and puts; after each deed it is built anew. */
  private live(
    title: string,
    build: (again: () => void) => Node[],
    more: Pick<Panel, 'actions' | 'escape'> & { key?: Action } = {},
  ): void {
    const body = () => {
      const box = make('div', 'twn-live');
      // The next row of the same column is lit: nobody buys what he did not look at.
      const again = () => {
        // The focused row has to be found before the children are replaced, since a removed
        // element loses its focus. Its column is the place of its parent among the divs of the
        // box, and `at` is its place among the rows there that can be pressed.
        const chosen = document.activeElement;
        const column = [...box.querySelectorAll('div')].indexOf(chosen?.parentElement as HTMLDivElement);
        const at = [...(chosen?.parentElement?.children ?? [])].filter(isRow).indexOf(chosen!);
        const { scrollTop } = box;
        box.replaceChildren(...build(again));
        box.scrollTop = scrollTop;
        const rows = [...(box.querySelectorAll('div')[column]?.children ?? [])].filter(isRow);
        // When the second of four rows vanishes, `at` is 1 and the former third row gets the
        // focus; when the last of three vanishes, 2 is cut to 1. An empty column, or a button
        // lying directly in the box (column -1), gives no row, and the focus goes to the panel's
        // own buttons.
        const next = rows[Math.min(at, rows.length - 1)] ?? box.closest('.game-panel')?.querySelector('nav button');
        (next as HTMLElement | undefined)?.focus({ preventScroll: true });
      };
      box.append(...build(again));
      return box;
    };
    this.open(title, body, { cls: 'twn-wide', ...more });
  }

  private row(id: string, more: string, act: () => void, n = 1): HTMLButtonElement {
    const item = ITEMS[id];
    const one = button('', act, 'twn-row');
    one.append(
      make('b', '', `${item?.name ?? id}${n > 1 ? ` × ${n}` : ''}`),
      make('span', 'twn-price', more),
      make('small', '', item?.cry ?? ''),
    );
    return one;
  }

  /** `leave` leads back to whoever stands behind the counter. */
  shop(shopId: string, leave: () => void): void {
    const { g, ui } = this;
    const { name, stock } = SHOPS[shopId]!;
    // Arrows are priced by the bundle of up to ten on the selling side: a quiver of 25 shows ten
    // times sellPrice(), one of 4 shows four times.
    const build = (again: () => void): Node[] => {
      const { player } = g;
      // Goods that bring no money stay out, and so does the single copy of a worn thing. With two
      // copies of a worn sword the row is there until one is left.
      const mine = player.inv.filter(
        ({ id }) =>
          shopBuys(shopId, id) && sellPrice(g, shopId, id) > 0 && !(isWorn(player, id) && count(player, id) === 1),
      );
      const haggled = g.haggle[shopId];
      const deal = button(
        haggled === 'ok'
          ? 'Сторговались! До завтра!'
          : haggled === 'fail'
            ? 'Обиделись! До завтра!'
            : 'Торговаться! Громко!',
        () => {
          ui.audio.play(tryHaggle(g, shopId) === 'ok' ? 'coins' : 'bad');
          again();
        },
      );
      deal.disabled = haggled !== undefined;
      return [
        make('p', 'twn-purse', `${moodLines[moodOf(g, shopId)]} У вас ${goldText(player.gold)}`),
        deal,
        make(
          'div',
          'twn-columns',
          make(
            'div',
            '',
            make('h3', '', 'Берите!'),
            ...stock.map((id) => {
              // Prices are asked again on each rebuild. A row that costs too much is only marked,
              // not disabled: pressing it still reaches buy(), whose 'gold' answer plays the bad
              // sound.
              const price = buyPrice(g, shopId, id);
              const row = this.row(
                id,
                [worth(id), goldText(price)].filter(Boolean).join(', '),
                () => {
                  if (buy(g, shopId, id) === 'gold') ui.audio.play('bad');
                  again();
                },
                id === 'arrows' ? 10 : 1,
              );
              row.classList.toggle('is-dear', price > player.gold);
              return row;
            }),
          ),
          make(
            'div',
            '',
            make('h3', '', 'Возьмём!'),
            ...(mine.length
              ? mine.map(({ id, n }) =>
                  this.row(
                    id,
                    goldText(sellPrice(g, shopId, id) * (id === 'arrows' ? Math.min(10, n) : 1)),
                    () => {
                      sell(g, shopId, id);
                      again();
                    },
                    n,
                  ),
                )
              : [make('p', '', 'Такого не носим! Пока!')]),
          ),
        ),
      ];
    };
    this.live(name, build, { escape: leave, actions: [{ label: 'Назад', act: leave }] });
  }

  /** Nobody robs his own side by pressing a key too quickly. */
  private lookInto(wagon: Wagon): void {
    // Looking robs nobody: rob() is called by touch() in loot(), when something is taken. The
    // title is put together at the moment of looking, so it tells of a wagon that has been robbed
    // by then.
    const look = () => this.loot(wagon.cargo, wagon.robbed ? `${wagon.name} (разграблен)` : wagon.name, wagon);
    if (wagon.robbed || wagon.fac !== this.g.pf) look();
    else
      this.open(wagon.name, 'Груз свой! Считанный! Возьмёте хоть ложку, и это уже ограбление!', {
        actions: [
          { label: 'Руки за спину!', act: () => {} },
          { label: 'Всё равно загляну!', act: look },
        ],
      });
  }

  loot(source: Source, title: string, wagon?: Wagon): void {
    const { g, ui } = this;
    const isChest = 'open' in source;
    // Has to run before anything is taken, since it judges the owner as he stands. steal() clears
    // the owner, so a second thing from the same chest is no second theft; the wagon, however, is
    // reported to rob() on each press.
    const touch = () => {
      if (wagon) rob(g, wagon);
      if (isChest && source.fac && source.fac !== 'player' && source.fac !== g.pf) this.steal(source);
    };
    const takeAll = () => {
      if (lootList(source).length === 0) return;
      touch();
      for (const { id } of lootList(source)) takeLine(g, source, id, isChest ? 'container' : 'corpse');
      ui.audio.play('pick');
    };
    const build = (again: () => void): Node[] => {
      const lines = lootList(source);
      const owner =
        isChest && source.fac && source.fac !== 'player' && source.fac !== g.pf
          ? `Хозяева: ${FACTION_NAMES[source.fac as 'folk'] ?? ''}. Могут заметить!`
          : '';
      const rows = lines.map(({ id, n }) =>
        this.row(id, id !== 'gold' && n > 1 ? `${n}` : worth(id), () => {
          touch();
          takeLine(g, source, id, isChest ? 'container' : 'corpse');
          ui.audio.play(id === 'gold' ? 'coins' : 'pick');
          again();
        }),
      );
      rows.forEach((row, at) => {
        row.querySelector('b')!.textContent = lines[at]!.name;
      });
      // An ownerless chest takes things in just as the player's own does. Since steal() sets the
      // owner to null, the column for putting things in appears after the first theft, and the
      // warning goes.
      const isOwn = isChest && (source.fac === 'player' || source.fac === g.pf || source.fac === null);
      const mine = isOwn ? g.player.inv.filter(({ id }) => !isWorn(g.player, id)) : [];
      const all = button('Взять всё!', () => {
        takeAll();
        this.close();
      });
      const left = make(
        'div',
        '',
        ...(rows.length > 1 ? [all] : []),
        ...(owner ? [make('p', 'twn-owner', owner)] : []),
        ...(rows.length ? rows : [make('p', '', 'Пусто! Чисто! Обидно!')]),
      );
      if (!isOwn) return [left];
      const right = make(
        'div',
        '',
        make('h3', '', 'Положить'),
        ...mine.map(({ id, n }) =>
          this.row(id, `${n}`, () => {
            putInto(source, g.player, id);
            again();
          }),
        ),
      );
      return [make('div', 'twn-columns', left, right)];
    };
    this.live(title, build);
  }

  private steal(chest: Container): void {
    const { g } = this;
    // Kept before the owner is cleared below, because the standing to be lowered is his. The
    // caller has made sure that it is a side and not null.
    const fac = chest.fac as 'folk';
    // A witness belongs to the owner's side, is near and has a clear line to the player. dist2p is
    // a squared distance, hence 14 ** 2: 100 is near, 225 is far, and an unknown distance counts
    // as far. The first one found is enough, so a theft costs five points however many look on.
    const seen = g.actors.find(
      (a) =>
        !a.dead &&
        !a.player &&
        a.fac === fac &&
        !a.quad &&
        (a.dist2p ?? 1e9) < 14 ** 2 &&
        g.world.sightClear(a.x, a.y + 1.6, a.z, g.player.x, g.player.y + 1.2, g.player.z),
    );
    chest.fac = null;
    if (!seen) return;
    g.rep[fac] -= 5;
    g.cry(seen, 'help');
    g.msg('Заметили! Уже рассказывают!', bad);
  }

  bag(): void {
    const { g, ui } = this;
    const build = (again: () => void): Node[] => {
      const { player } = g;
      const rows = player.inv
        .filter(({ id }) => ITEMS[id])
        .toSorted((one, other) => ITEMS[one.id]!.type.localeCompare(ITEMS[other.id]!.type))
        .map(({ id, n }) => {
          const item = ITEMS[id]!;
          const isOn = isWorn(player, id);
          const row = this.row(
            id,
            isOn ? 'надето' : worth(id),
            () => {
              // Papers and food leave without again(): a paper swaps the bag for a note, and
              // eating closes the bag if consume() agrees. A refused meal leaves the list as it
              // was.
              if (PAPERS[id]) {
                this.close();
                this.note(item.name, PAPERS[id]);
                return;
              }
              if (item.heal) {
                if (consume(g, player, id)) this.close();
                return;
              }
              if (item.type === 'pros' && !fitPros(g, id)) g.msg('Прикручивать некуда! Радуйтесь!', '#e0a080');
              if (isOn) unequip(player, id);
              else this.equip(id);
              again();
            },
            n,
          );
          row.classList.toggle('is-on', isOn);
          return row;
        });
      const skills = Object.entries(SKILLS).map(([id, name]) => make('p', '', `${name}: ${player.skills[id] ?? 0}`));
      const reps = (['elf', 'emp', 'evil', 'folk'] as const).map((fac) =>
        make('p', '', `${FACTION_NAMES[fac]}: ${Math.round(g.rep[fac])}`),
      );
      const about = make(
        'div',
        'twn-about',
        make('h3', '', player.name),
        make('p', '', goldText(player.gold)),
        make('h3', '', 'Навыки'),
        ...skills,
        make('h3', '', 'Что о вас кричат'),
        ...reps,
        ...(g.pf === 'emp' ? [make('p', '', `Выговоров: ${g.reprimands} из 3`)] : []),
      );
      return [make('div', 'twn-columns', make('div', '', ...rows), about)];
    };
    ui.audio.play('page');
    this.live('Сумка', build, { key: 'bag' });
  }

  orders(): void {
    const { g } = this;
    // `step` is the number of orders already behind the player: at 2, the first two titles get
    // their tick. Without a present order only the goal text stands above them.
    const done = list(g)
      .slice(0, g.quest.step)
      .map(({ title }) => make('p', 'twn-done', `✓ ${title}`));
    const order = cur(g);
    const now = order
      ? [
          make('h3', '', order.title),
          make('p', '', this.ui.withKeys(goalText(g))),
          ...(g.quest.state === 'active' ? [paper(order.offer)] : []),
        ]
      : [make('p', '', goalText(g))];
    this.open('Приказы', () => make('div', 'twn-scroll', ...now, ...done), { cls: 'twn-note' });
  }

  // ── Beds, fires, stones ──

  useThing(u: Use): void {
    const { g } = this;
    const { player } = g;
    // The chain ends in warTable(), so a new kind of Use needs its own branch before that.
    if (u.kind === 'bed') {
      // At the inn a living innkeeper opens his talk, where the room is one of the answers;
      // without him room() rents it at once and its words become a message. Answers not named
      // below pass without words.
      const answer = sleepAt(g, u);
      if (answer === 'notyours') g.msg('Кровать чужая! Она против!', bad);
      else if (answer === 'danger') g.msg('Тут не уснёшь! Враги храпят!', bad);
      else if (answer === 'inn') {
        const innkeeper = g.actors.find((a) => a.kind === 'innkeeper' && !a.dead);
        if (innkeeper) this.talk.say(innkeeper, 'Кровать! Восемь монет! Одеяло ваше, ноги убирайте!');
        else g.msg(this.talk.room(), '#e0d0a0');
      }
    } else if (u.kind === 'chronicle') {
      // The stored number counts from one, so 3 means lines[2]. Zero or nothing yet gives index -1
      // and therefore undefined, and the stone shows its plain text.
      const last = lines[(g.stats.line ?? 0) - 1];
      this.note(
        'Камень Летописи',
        last ? `${CHRONICLE}\n\nСвежая строка! Ещё пылит! «${last}» И рядом: «Ай!»` : CHRONICLE,
      );
    } else if (u.kind === 'board') this.note('Доска объявлений', BOARD.join('\n\n'));
    else if (u.kind === 'well') {
      player.stamina = 100;
      player.hp = Math.min(player.maxHp, player.hp + 6);
      g.emit('sfx', { s: 'drink', x: u.x, z: u.z });
      g.msg('Вода! Мокрая! Полегчало!', '#c8e0a0');
    } else if (u.kind === 'fire') this.campfire();
    else this.warTable();
  }

  private campfire(): void {
    const { g } = this;
    // Makes the deed for a button. Enemies are looked for when it is pressed, not when the fire
    // window opens, and wait(4) passes 240 minutes.
    const wait = (hours: number) => () => {
      if (canTravel(g) !== 'ok') return g.msg('Не сидится! Враги рядом!', bad);
      g.wait(hours * 60);
      g.msg(`Посидели! Прошло ${hours} ч. Дым помнит!`, '#e0d0a0');
    };
    const actions: PanelAction[] = [
      { label: 'Посидеть час', act: wait(1) },
      { label: 'Посидеть четыре часа', act: wait(4) },
      ...(count(g.player, 'fish') || count(g.player, 'meat')
        ? [{ label: 'Пожарить ужин', act: () => this.cook() }]
        : []),
      { label: 'Встать', act: () => {} },
    ];
    this.open('Костёр', 'Тепло! Искры бесплатно!', { actions });
  }

  private cook(): void {
    const { g } = this;
    const { player } = g;
    const id = count(player, 'meat') ? 'meat' : 'fish';
    take(player, id);
    player.hp = Math.min(player.maxHp, player.hp + 34);
    g.emit('sfx', { s: 'eat', x: player.x, z: player.z });
    g.msg('Ужин! Подгорел с одной стороны! С вашей!', '#c8e0a0');
  }

  private warTable(): void {
    const { g } = this;
    if (g.pf !== 'evil') {
      this.note(
        'Военный стол',
        'СЕКРЕТНО! ЧУЖИМ НЕ ЧИТАТЬ!\n\nПлан: победить! Подробности: потом!\n\nНа полях нарисована уточка.',
      );
      return;
    }
    // Read before complete() runs, so that the note carries the title of the order just handed in.
    // An active order shows its offer once more.
    const order = cur(g);
    if (g.quest.state === 'done') this.note(order!.title, complete(g) ?? '');
    else if (g.quest.state === 'offer' && order) this.note(order.title, accept(g));
    else this.note(order?.title ?? 'Военный стол', order ? order.offer : 'Приказы кончились! Зло отдыхает!');
  }

  arrest(): void {
    const { g, ui } = this;
    if (g.reprimands < 3) return;
    const choose = (choice: string) => () => {
      // Only 'gold', a fine that cannot be paid, asks again; after the other results nothing more
      // happens here. The window has no escape, so a choice has to be made.
      if (resolveArrest(g, choice) !== 'gold') return;
      g.msg('Не хватает золота на штраф.', bad);
      this.arrest();
    };
    ui.audio.play('reprimand');
    this.open(
      'Арест',
      () =>
        paper(
          'Три выговора. Двое стражников берут вас под руки. Воевода говорит коротко: «Штраф или холодная. Выбирай».',
        ),
      {
        cls: 'twn-note',
        escape: 'nothing',
        actions: [
          { label: 'Заплатить штраф (150)', act: choose('fine') },
          { label: 'Сутки в холодной', act: choose('cell') },
          { label: 'Вырваться (стать вне закона)', act: choose('fight') },
        ],
      },
    );
  }
}
