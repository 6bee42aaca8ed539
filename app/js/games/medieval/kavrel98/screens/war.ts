/*
 * Draws the pages of the war and of the roads: the villain's table, his soldiers, the storehouse
 * and a cart, with openRoad choosing among them or acting at once. Each page is a closure that
 * holds its own choice and last message. Its buttons change the game through the play and war
 * modules, keep the text that comes back, and call again, which builds the page anew from the
 * current state. Successful deeds are also pushed to play.events for others to notice. The table
 * and the list of soldiers lead to each other, closing the panels in between.
 */
import { counted } from '#lib/counted.ts';
import { make } from '#lib/make.ts';
import * as Acts from '../play/acts.ts';
import { later, type RoadAction } from '../play/later.ts';
import { returnLine, returnsOf, tableWaits, villainAssault, warOrder } from '../play/war.ts';
import * as Table from '../tables/army.ts';
import { nameOfItem } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { HOUSES } from '../war/houses.ts';
import { GOODS } from '../war/roads.ts';
import { BUILDS, GOODS_NAMES, INTAKE, ISSUE, REBUILD, stockOf } from '../war/store.ts';
import * as Villain from '../war/villain.ts';

const button = (text: string, small: string, act: () => void, isOff = false): HTMLButtonElement => {
  const element = make('button', 'kvr-btn', make('span', '', text));
  // The default type of a button is submit; this one must only run its handler.
  element.type = 'button';
  element.disabled = isOff;
  if (small) element.append(make('small', '', small));
  element.addEventListener('click', act);
  return element;
};

/** A page that is shown anew after each of its buttons. */
function page(ui: UI, title: string, body: () => Node, actions: () => { label: string; act: () => void }[] = () => []) {
  // Takes the shown page off and opens a new one, so that redrawing does not stack pages.
  const again = () => {
    ui.panels.back();
    show();
  };
  // Calls actions each time it opens, so labels and conditional buttons follow the state as the
  // body does.
  const show = () =>
    ui.panels.open({
      title,
      body,
      className: 'kvr-table',
      key: 'act',
      actions: [
        ...actions().map(({ label, act }) => ({ label, stays: true, act })),
        { label: 'Отойти', act: () => {} },
      ],
    });
  // The first showing happens before again is returned. A body may therefore name again in its
  // handlers but must not call it while it is being built.
  show();
  return again;
}

/** The villain's table: who goes where, and who came back. */
export function openWar(ui: UI): void {
  const play = ui.play!;
  const { S } = play;
  const why = tableWaits(play);
  // A reason to wait refuses the whole table and is shown for a moment instead.
  if (why) {
    ui.panels.close();
    ui.hud.toast(why, 3);
    return;
  }
  // The chosen squad, whether the player leads, and the last message. They live for one opening:
  // coming back from the soldiers' page starts again with squad 0.
  let [squad, isLed, said] = [0, false, ''];
  const tell = (text: string) => {
    said = text;
    ui.hearNow();
    again();
  };
  const body = () => {
    const { villain } = S.world!.sides;
    const squads = Table.SQUADS.map(({ name }, at) => {
      // The squads of the state run parallel to Table.SQUADS, so one index serves both.
      const own = S.army!.squads[at]!;
      // A squad with a group is on the road and shows the group's number; otherwise its men are
      // counted, with the three Russian plural forms.
      const where = own.group
        ? `в дороге, ${own.n}`
        : counted(Villain.squadMen(S, at).length, 'спина', 'спины', 'спин');
      return button(`${at === squad ? '● ' : ''}${name}`, where, () => {
        squad = at;
        again();
      });
    });
    // Makes one button for each pair of order and target: an order with two targets gives two
    // buttons.
    const orders = Object.entries(Table.ORDERS).flatMap(([kind, { name, about, to }]) =>
      to.map((target) =>
        Object.assign(
          button(name, kind === 'guard' || kind === 'rest' ? '' : Table.TARGETS[target]!.name, () => {
            // Guarding and resting are never led in person, whatever the switch says.
            const done = warOrder(play, squad, kind, target, isLed && kind !== 'guard' && kind !== 'rest');
            if (done.ok) play.events.push({ kind: 'ordered', order: kind });
            // When the player goes along, the game resumes; otherwise the table stays and shows
            // the answer.
            if (done.isLed) ui.resume();
            else tell(done.text);
          }),
          { title: about },
        ),
      ),
    );
    // The last four returns, oldest first: of seven, the fourth to the seventh.
    const back = returnsOf(S)
      .slice(-4)
      .map((one) => make('p', 'kvr-note', 'день ', make('b', '', String(one.day)), ` ${returnLine(one)}`));
    const { stock } = villain;
    // These figures fill the first line until there is a message, then move below it. The
    // readiness comes through later.world, which must be filled before the table is drawn.
    const facts = `Брёвна ${stock.logs} · железо ${stock.iron} · серебро ${stock.silver} · лестниц ${villain.ladders}${villain.ram ? ' · таран' : ''} · готовность ${later.world!.readiness(S)} из ${Table.READY}`;
    return make(
      'div',
      '',
      make('p', 'kvr-note', said || facts),
      ...(said ? [make('p', 'kvr-note', facts)] : []),
      make('div', 'kvr-columns', make('div', 'kvr-list', ...squads, ...back), make('div', 'kvr-list', ...orders)),
    );
  };
  // Given as a function, so the sortie is offered only at its step of the introduction and the
  // switch shows its present side.
  const again = page(ui, 'Военный стол', body, () => [
    ...(Villain.introStep(S) === 'table'
      ? [
          {
            label: 'Вылазка: шестеро за мной',
            act: () => {
              // False means that too few men are in the fort. The table closes either way, and
              // only the toast differs.
              const isBegun = Villain.startSortie(S, play.W);
              ui.hud.toast(
                isBegun
                  ? 'Шестеро у ворот. Кривой зевает, остальные бодры'
                  : 'В форте шести спин не набрать: все в дороге',
                4,
              );
              ui.panels.close();
            },
          },
        ]
      : []),
    {
      label: isLed ? 'Поведу сам' : 'Пойдут без меня',
      act: () => {
        isLed = !isLed;
        again();
      },
    },
    { label: 'Войско', act: () => openArmy(ui) },
    ...(['forest', 'goat'] as const).map((way) => ({
      label: way === 'goat' ? 'Приступ: козьей тропой' : 'Приступ: трактом',
      act: () => {
        const done = villainAssault(play, way);
        // A refused assault leaves the table open with the reason; only a begun one is announced
        // and resumes the game.
        if (!done.ok) {
          tell(done.text);
          return;
        }
        play.events.push({ kind: 'marched' });
        ui.resume();
      },
    })),
  ]);
}

/** Soldiers by name: who is hurt, who is angry, and what is built. */
function openArmy(ui: UI): void {
  const play = ui.play!;
  const { S } = play;
  // Holds the soldier's own i and not a place in the list, since that place shifts when somebody
  // dies.
  let chosen: number | null = null;
  let said = '';
  // Receives a finished result: the deed has already happened while the arguments were evaluated.
  // Only success becomes an event, but either outcome is told.
  const act = (kind: string, done: { ok: true; text: string } | { ok: false; why: string }, more = {}) => {
    said = done.ok ? done.text : done.why;
    if (done.ok) play.events.push({ kind, ...more });
    ui.hearNow();
    again();
  };
  const body = () => {
    const army = S.army!;
    const rows = army.people.filter(({ army: isOne, alive }) => isOne && alive);
    const list = rows.map((row) => {
      const hurt = row.wound && row.wound.life < 100 ? ' · ранен' : '';
      // Being away goes before the pit, and the pit before the mood. The pit holds a day: with pit
      // 5 a soldier sits there on day 4 and is out on day 5.
      const state = row.away
        ? 'в дороге'
        : (row.pit ?? 0) > S.day
          ? 'в яме'
          : `верен ${row.loyalty}, боится ${row.fear}`;
      return button(`${row.i === chosen ? '● ' : ''}${row.name}${hurt}`, state, () => {
        chosen = row.i;
        again();
      });
    });
    // A chosen soldier who is no longer among the living is not found, and his buttons disappear
    // with him.
    const own = rows.find(({ i }) => i === chosen);
    const right = [
      make('p', 'kvr-note', said || (own ? own.name : 'Выберите спину.')),
      ...(own
        ? [
            button('К Фролу', `${Table.HEAL} сер.`, () => act('healedOne', Villain.heal(S, own.i))),
            button('Порка', '', () => act('judged', Villain.punish(S, own.i, 'flog', play.events))),
            button('В яму до завтра', '', () => act('judged', Villain.punish(S, own.i, 'pit', play.events))),
            button('Простить', '', () => act('judged', { ok: true, text: `${own.name} моргает. Ждал хуже` })),
          ]
        : []),
      button('Сколотить лестницу', `${Table.LADDER} брёвен`, () =>
        act('made', Villain.build(S, 'ladder'), { what: 'ladder' }),
      ),
      button('Оковать таран', `${Table.RAM.logs} брёвен, ${Table.RAM.iron} железа`, () =>
        act('made', Villain.build(S, 'ram'), { what: 'ram' }),
      ),
    ];
    return make('div', 'kvr-columns', make('div', 'kvr-list', ...list), make('div', 'kvr-list', ...right));
  };
  // Closes the table first, so this page does not lie on top of it.
  ui.panels.close();
  const again = page(ui, 'Войско', body, () => [
    {
      label: 'К столу',
      act: () => {
        ui.panels.close();
        openWar(ui);
      },
    },
  ]);
}

/** The storehouse of Korni. */
function openStore(ui: UI): void {
  const play = ui.play!;
  const { S } = play;
  let said = '«Клади сюда. Бери отсюда. Руки вытри.»';
  // Returns a handler. Its first parameter takes its type from storeAct, so a wrong kind of deed
  // fails to compile.
  const act = (how: Parameters<typeof Acts.storeAct>[1], id: string) => () => {
    said = Acts.storeAct(play, how, id);
    ui.hearNow();
    again();
  };
  const cost = (list: Readonly<Record<string, number>>) =>
    Object.entries(list)
      .map(([key, n]) => `${GOODS_NAMES[key]} ${n}`)
      .join(', ');
  const body = () => {
    const stock = stockOf(S);
    // Whole amounts show no decimals and broken ones show one: 3 is asked for with 0 places, 2.5
    // with 1. Goods without a name show their key.
    const have = Object.entries(stock).map(([key, n]) => `${GOODS_NAMES[key] ?? key} ${Acts.comma(n, n % 1 ? 1 : 0)}`);
    // Only silver and things with an entry in INTAKE are offered for putting in.
    const bag = S.player.bag.filter(({ id }) => id in INTAKE || id === 'silver');
    // Without a village the chain gives undefined, so nothing is offered for rebuilding.
    const burnt = HOUSES.filter((id) => S.village?.houses[id]?.burnt);
    return make(
      'div',
      '',
      make('p', 'kvr-note', said),
      make('p', 'kvr-note', `На полках: ${have.join(' · ')}`),
      make(
        'div',
        'kvr-columns',
        make(
          'div',
          'kvr-list',
          make('h3', '', 'Положить'),
          ...bag.map(({ id, n }) => button(nameOfItem(id), `${n}`, act('put', id))),
          make('h3', '', 'Взять'),
          ...Object.entries(ISSUE).map(([id, [key, n]]) =>
            button(nameOfItem(id), `${GOODS_NAMES[key]} ${n}`, act('take', id)),
          ),
        ),
        make(
          'div',
          'kvr-list',
          make('h3', '', 'Строить'),
          ...Object.entries(BUILDS).map(([id, plan]) =>
            button(plan.name, S.village?.upgrades[id] ? 'стоит' : cost(plan.cost), act('build', id)),
          ),
          ...burnt.map((id) => button(`Отстроить: ${id}`, cost(REBUILD), act('rebuild', id))),
        ),
      ),
    );
  };
  const again = page(ui, 'Кладовая Корней', body);
}

/**
 * Goods are named by the item they stand for; an id without such goods is looked up as an item
 * itself.
 */
const goodsName = (id: string) => nameOfItem(GOODS[id]?.item ?? id);

function openCart(ui: UI, road: Extract<RoadAction, { kind: 'cart' }>): void {
  const play = ui.play!;
  const { S } = play;
  const { caravan, cart } = road;
  let said = 'Доски тёплые, верёвка в два пальца.';
  const body = () => {
    const { bales, silver, bells } = caravan.carts[cart]!;
    // The buttons below come from a Set, one for each sort: two bales of one sort and one of
    // another give two buttons, counted 2 and 1.
    const count = (id: string) => bales.filter((one) => one === id).length;
    const take = (id: string) => () => {
      said = Acts.cartTake(play, caravan, cart, id);
      ui.hearNow();
      again();
    };
    const rows = [
      ...(silver ? [button('Серебро', `${silver}`, take('silver'))] : []),
      ...[...new Set(bales)].map((id) => button(goodsName(id), `${count(id)} · ${GOODS[id]!.kg} кг`, take(id))),
      ...(bells ? [button('Снять бубенцы', '', take('bells'))] : []),
      ...(bales.length && S.people.some(({ squad }) => squad === 'player')
        ? [
            button('Отряду: грузить', '', () => {
              // The names that come back are those who took a load. An empty list makes no event,
              // only a message.
              const who = later.caravan!.friends(S, S.player, caravan, cart);
              if (who.length) play.events.push({ kind: 'loaded', sort: caravan.kind, goods: 'many' });
              said = who.length ? `Спины подставили: ${who.map(({ name }) => name).join(', ')}` : 'Спин свободных нет';
              ui.hearNow();
              again();
            }),
          ]
        : []),
    ];
    return make(
      'div',
      '',
      make('p', 'kvr-note', said),
      rows.length ? make('div', 'kvr-list', ...rows) : make('p', '', 'Пусто. Доска да крошки.'),
    );
  };
  const again = page(ui, 'Телега', body);
}

/** What stands on a road and belongs to somebody, or what can be done where one stands. */
export function openRoad(ui: UI, road: RoadAction): void {
  const play = ui.play!;
  const { caravan } = later;
  // Until the caravan module has been filled in, no road action does anything, not even the tree
  // or the table.
  if (!caravan) return;
  const { S } = play;
  // Felling starts from zero here and is only recorded on ui; no panel opens.
  if (road.kind === 'tree') ui.felling = { spot: road.spot, t: 0, tick: 0 };
  else if (road.kind === 'harness') {
    const led = caravan.lead(S, road.caravan);
    // road.isLed tells how things stood before this action, so a harness that was led has now been
    // let go.
    ui.hud.toast(led.ok ? (road.isLed ? 'Упряжь отпущена' : 'Вол вздохнул и пошёл за вами') : led.why);
  } else if (road.kind === 'store') {
    // A load is put down first. The storehouse opens only when nothing was stored, and only for
    // the elves.
    const left = caravan.deposit(S, S.player);
    if (left?.n) {
      play.events.push({ kind: 'stored', n: left.n });
      ui.hud.toast(`${left.name}: сложено ${left.n}`);
    } else if (S.player.team === 'elf') openStore(ui);
  } else if (road.kind === 'deed') {
    ui.hud.toast(road.act(play), 4);
    // A deed reports only a text, so whether something was placed is read from the events, and
    // then the game resumes.
    if (play.events.some(({ kind }) => kind === 'placed')) ui.resume();
  } else if (road.kind === 'table') openWar(ui);
  else openCart(ui, road);
}
