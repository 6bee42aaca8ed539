/*
 * Paints the windows that open over a town, one painter for each kind, and ties their buttons to
 * the rules. A painter runs on every frame: it asks the rules afresh, draws, adds its regions and
 * may set `win.enter`. Between frames only the choices kept in `win` survive. Handlers either
 * change `win` or send the answer of a rule through `town.act`, and the next frame shows what came
 * of it.
 */
import { dealText } from '../land/deal-words.ts';
import { drawUnit } from '../land/hands.ts';
import { RES } from '../land/sprites.ts';
import * as Contracts from '../rules/contracts.ts';
import * as Holdings from '../rules/holdings.ts';
import { earn, most, priceText, resourceName, times } from '../rules/realm.ts';
import * as Towns from '../rules/towns.ts';
import type { Branch, Resources } from '../rules/types.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { BUILDINGS } from '../tables/buildings.ts';
import { RESOURCES, TOWN } from '../tables/constants.ts';
import { CLASSES } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import { SPELLS } from '../tables/spells.ts';
import { tellSpeciality } from '../tables/tell-speciality.ts';
import { UNITS, unitsOf } from '../tables/units.ts';
import { drawArtifact, drawImageOf, drawSpell } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { building } from './scene.ts';
import type { TownView, TownWindow } from './town-view.ts';

/**
 * Called from `TownView.draw` while the window is open, so it must be cheap and may change the
 * game only inside handlers.
 */
type Painter = (g: Surface, town: TownView, win: TownWindow) => void;
/**
 * The table at the end needs a painter for each name here, so a new kind without one does not
 * compile.
 */
export type WindowKind =
  | 'blueprint'
  | 'build'
  | 'all'
  | 'recruit'
  | 'guild'
  | 'market'
  | 'tavern'
  | 'smith'
  | 'caravan'
  | 'contracts'
  | 'barrow'
  | 'unit'
  | 'info';

/** A frame with a title and a way out; answers its place. */
function frame(g: Surface, town: TownView, title: string, w: number, h: number): { x: number; y: number } {
  // Centred on 222, over the scene rather than the whole screen, but never higher than 6: a window
  // 430 high starts at 7.
  const [x, y] = [Math.round(400 - w / 2), Math.max(6, Math.round(222 - h / 2))];
  g.panel(x, y, w, h);
  // Added before the close button and before whatever the painter lays on top.
  town.regions.add({ id: 'frame', x, y, w, h });
  g.text(title, 400, y + 24, { serif: true, size: 20, align: 'center', color: INK.gold });
  town.regions.button(g, 'close', 'Закрыть', [x + w - 126, y + h - 38, 110, 26], () => town.closeWin());
  return { x, y };
}

/** Each chain shows its next step, or its last one when it is done. */
const chains: readonly (readonly string[])[] = [
  ['hall1', 'hall2', 'hall3'],
  ['fort1', 'fort2', 'fort3'],
  ['guild1', 'guild2', 'guild3'],
  ['tavern'],
  ['market'],
  ['smithy'],
  ...[1, 2, 3, 4, 5, 6, 7].map((tier) => [`dwell${tier}`, `dwell${tier}u`]),
  ['caravan'],
  ['altar'],
];
/**
 * What the shared chains name; anything else in a faction's table counts as its own.
 */
const common = new Set(chains.flat());

/**
 * One id for each chain: with hall1 and hall2 built it is hall3, and with all three it is still
 * hall3, now shown as built. A faction that has barrow1 adds just the barrow chain; the others add
 * each of their own buildings as a chain of one.
 */
function planOf(town: TownView): string[] {
  const { o } = town;
  const own = Holdings.def(o, 'barrow1') ? [['barrow1', 'barrow2']] : ownIds(town).map((id) => [id]);
  return [...chains, ...own].map((chain) => chain.find((id) => !o.built.includes(id)) ?? chain.at(-1)!);
}
const ownIds = ({ o }: TownView): string[] => Object.keys(BUILDINGS[o.faction]).filter((id) => !common.has(id));

/**
 * Keyed by the `s` that `Towns.state` answers; the legend under the plan explains these colours to
 * the player.
 */
const stateColour: Readonly<Record<string, string>> = {
  built: '#2c3664',
  ok: '#58b048',
  today: '#6c6478',
  money: '#b08030',
  needs: '#984038',
  forbidden: '#54505c',
};
const nameOf = (town: TownView, id: string) => Holdings.def(town.o, id)?.name ?? id;

/** Why it cannot be built now. */
function stateText(town: TownView, id: string): string {
  // Asks the rules anew and puts each outcome into words. Where buildings are lacking it names
  // them all; where money is lacking, only the missing part.
  const progress = Towns.state(town.state, town.o, id);
  switch (progress.s) {
    case 'built':
      return 'Построено';
    case 'ok':
      return 'Можно строить';
    case 'today':
      return 'Сегодня здесь уже строили';
    case 'forbidden':
      // The reason comes in lower case and is made to start a sentence here; it must not be empty.
      return progress.why[0]!.toUpperCase() + progress.why.slice(1);
    case 'needs':
      return `Сначала: ${progress.needs.map((need) => nameOf(town, need)).join(', ')}`;
    case 'money':
      return `Не хватает: ${priceText(progress.miss)}`;
  }
}

const blueprint: Painter = (g, town) => {
  const { x, y } = frame(g, town, 'План города', 772, 430);
  planOf(town).forEach((id, at) => {
    // Six in a row: the eighth card, at index 7, stands at x + 139, y + 158.
    const [cx, cy] = [x + 14 + (at % 6) * 125, y + 44 + Math.floor(at / 6) * 114];
    const { s } = Towns.state(town.state, town.o, id);
    // `hot` was set by the pointer or the keys before this frame, so a card can light up before
    // its region is added again.
    const isHot = town.regions.hot === `plan-${id}`;
    g.ctx.fillStyle = isHot ? '#34406c' : '#182040';
    g.ctx.fillRect(cx, cy, 120, 108);
    // Painted with the town's clock, so the small pictures move like the large one, whether the
    // building stands or not.
    building(g.ctx, town.o.faction, id, cx + 2, cy + 2, 116, 78, town.time);
    g.ctx.fillStyle = stateColour[s]!;
    g.ctx.fillRect(cx, cy + 84, 120, 24);
    const name = nameOf(town, id);
    const color = s === 'built' ? INK.gold : '#ffffff';
    g.text(name, cx + 60, cy + 96, { align: 'center', size: 10, bold: false, color });
    g.ctx.strokeStyle = isHot ? '#ffe060' : '#0c0806';
    g.ctx.lineWidth = 1;
    g.ctx.strokeRect(cx + 0.5, cy + 0.5, 119, 107);
    town.regions.add({
      id: `plan-${id}`,
      x: cx,
      y: cy,
      w: 120,
      h: 108,
      act: () => town.openWin('build', { id }),
      info: () => [name, stateText(town, id)],
    });
  });
  g.text(
    'Зелёное можно строить сегодня, жёлтое: не хватает денег, красное: сначала другое, синее уже стоит.',
    x + 16,
    y + 408,
    {
      size: 10,
      color: INK.quiet,
    },
  );
};

const build: Painter = (g, town, win) => {
  const { o, state } = town;
  const id = win.id!;
  // The id comes from a card of the plan, which is why a definition is taken for granted.
  const def = Holdings.def(o, id)!;
  const lines = wrap('text', def.about, 330);
  const { x, y } = frame(g, town, def.name, 560, 290);
  g.ctx.fillStyle = '#182040';
  g.ctx.fillRect(x + 18, y + 48, 170, 140);
  building(g.ctx, o.faction, id, x + 20, y + 50, 166, 136, town.time);
  lines.forEach((line, at) => {
    g.text(line, x + 204, y + 60 + at * 16);
  });
  const progress = Towns.state(state, o, id);
  g.text('Цена', x + 204, y + 134, { bold: true, color: INK.gold });
  // `cost` answers the width it drew, and 0 means that nothing had to be paid.
  if (town.cost(g, def.cost, x + 204, y + 154) === 0) g.text('даром', x + 204, y + 154);
  wrap('text', stateText(town, id), 330).forEach((line, at) => {
    g.text(line, x + 204, y + 178 + at * 15, { color: progress.s === 'ok' ? INK.good : INK.news });
  });
  // The branch is given only for an upgraded dwelling. On a refusal the window stays open and
  // `act` tells why.
  const go = (branch?: Branch) => {
    if (town.act(Towns.build(state, o, id, branch), 'build')) town.closeWin();
  };
  const off = progress.s !== 'ok';
  const { upgrade } = def;
  // An upgrade offers its two branches in place of the one build button. `win.enter` is left unset
  // here, so a stray Enter cannot make a choice that lasts for good.
  if (upgrade && progress.s !== 'built') {
    // The first unit of the tier is the plain one and is skipped; the next two are the branches a
    // and b.
    const [, a, b] = unitsOf(o.faction)[upgrade - 1]!;
    for (const [at, [branch, unit]] of (
      [
        ['a', a],
        ['b', b],
      ] as const
    ).entries()) {
      const bx = x + 18 + at * 202;
      town.regions.button(g, `branch-${branch}`, UNITS[unit]!.many, [bx, y + 206, 196, 26], () => go(branch), {
        off,
        info: () => {
          const { atk, def: guard, dmg, hp, speed } = UNITS[unit]!;
          return [
            UNITS[unit]!.many,
            `Натиск ${atk}, стойкость ${guard}, урон ${dmg[0]}–${dmg[1]}`,
            `Здоровье ${hp}, скорость ${speed}`,
          ];
        },
      });
    }
    g.text('Выбор навсегда.', x + 430, y + 219, { size: 10, color: INK.quiet });
  } else if (progress.s !== 'built') {
    // Enter is not held back by `off`: it asks the rules all the same, and their answer decides.
    win.enter = () => go();
    town.regions.button(g, 'build', 'Построить', [x + 18, y + 252, 170, 26], () => go(), { off });
  }
  town.regions.button(g, 'plan', 'К плану', [x + 306, y + 252, 110, 26], () => town.openWin('blueprint'));
};

const all: Painter = (g, town, win) => {
  const { state, o } = town;
  const tiers = win.tiers ?? [];
  // Made anew on each frame from the chosen tiers, so switching one on or off changes the numbers
  // and the total at once.
  const plan = Towns.recruitPlan(state, o, tiers);
  const { x, y } = frame(g, town, 'Нанять всех', 560, 372);
  const sum: Resources = {};
  // Each cost is added into `sum`, which the line of totals shows below.
  for (const { cost } of plan) earn(sum, cost);
  for (let tier = 1; tier <= 7; tier++) {
    const top = y + 42 + (tier - 1) * 38;
    // Missing when the plan takes nobody of this tier; the row then shows 0 and no price.
    const row = plan.find((one) => one.tier === tier);
    // The last offer stands for the tier. No offer at all means that there is no dwelling yet, so
    // the row gets neither a button nor a price.
    const unit = Towns.offers(o, tier).at(-1);
    const isOn = tiers.includes(tier);
    g.ctx.fillStyle = isOn ? '#182040' : '#101424';
    g.ctx.fillRect(x + 16, top, 528, 36);
    if (!unit) {
      g.text(`${tier}-й ярус: ещё не живут`, x + 66, top + 18, { color: INK.quiet });
      continue;
    }
    drawUnit(g, town.ui, unit, x + 20, top + 1, 36, 34);
    g.text(`${UNITS[unit]!.many}: ${row?.n ?? 0} из ${o.pool[tier - 1] ?? 0}`, x + 66, top + 18, {
      color: isOn ? INK.text : INK.quiet,
    });
    if (row) town.cost(g, row.cost, x + 300, top + 18);
    town.regions.button(g, `tier${tier}`, isOn ? 'берём' : 'нет', [x + 476, top + 6, 62, 24], () => {
      // A new list replaces the old one, and the next frame plans with it.
      win.tiers = isOn ? tiers.filter((one) => one !== tier) : [...tiers, tier];
    });
  }
  g.text('Всего', x + 16, y + 320, { bold: true, color: INK.gold });
  town.cost(g, sum, x + 70, y + 320);
  // Hires row by row and stops at the first refusal with the window still open; whoever was hired
  // before that stays hired. With an empty plan Enter simply closes the window.
  const hire = () => {
    for (const { tier, unit, n } of plan) if (!town.act(Towns.recruit(state, o, tier, unit, n))) return;
    town.closeWin();
  };
  win.enter = hire;
  town.regions.button(g, 'hire', 'Нанять', [x + 16, y + 334, 150, 26], hire, { off: plan.length === 0 });
};

/** A bar that is dragged, with buttons at its ends. */
function slider(
  g: Surface,
  town: TownView,
  win: TownWindow,
  [x, y, w]: readonly [number, number, number],
  max: number,
  least = 1,
): void {
  const set = (count: number) => {
    // Keeps a whole number between `least` and `max`. When `max` is below `least` it wins, so with
    // nothing to be had the count is 0 and not 1.
    win.count = Math.max(Math.min(least, max), Math.min(max, Math.round(count)));
  };
  // Held to the range on every frame, because `max` shrinks as money and creatures go. A count not
  // yet set starts at the most possible.
  win.count = Math.max(Math.min(least, max), Math.min(max, win.count ?? max));
  town.regions.button(g, 'less', '−', [x, y, 26, 22], () => set(win.count! - 1));
  town.regions.button(g, 'more', '+', [x + w - 26, y, 26, 22], () => set(win.count! + 1));
  const [left, wide] = [x + 32, w - 64];
  g.ctx.fillStyle = '#0a1024';
  g.ctx.fillRect(left, y + 3, wide, 16);
  g.ctx.fillStyle = '#c89c48';
  // Without the test an empty range would divide by zero.
  g.ctx.fillRect(left + 1, y + 4, max > 0 ? (wide - 2) * (win.count / max) : 0, 14);
  // The place along the bar becomes a share of `max`: 183 into a bar 366 wide, with a max of 20,
  // gives 10. A pointer beyond either end is brought back by `set`.
  town.regions.add({ id: 'bar', x: left, y, w: wide, h: 22, drag: (px) => set(((px - left) / wide) * max) });
}

const recruit: Painter = (g, town, win) => {
  const { state, o } = town;
  const tier = win.tier!;
  const offers = Towns.offers(o, tier);
  // Until the player chooses, the last offer is taken. With no offer the painter stops before even
  // drawing a frame.
  const unit = win.unit ?? offers.at(-1);
  if (!unit) return;
  const price = Towns.price(unit);
  const pool = o.pool[tier - 1] ?? 0;
  // Limited by those waiting and by the purse: with 12 waiting and money for 5, it is 5.
  const max = Math.min(pool, most(town.res, price));
  const { x, y } = frame(g, town, UNITS[unit]!.many, 470, 322);
  town.drawStats(g, unit, x + 20, y + 46);
  offers.forEach((other, at) => {
    town.regions.button(
      g,
      `offer${at}`,
      UNITS[other]!.name,
      [x + 268, y + 48 + at * 30, 184, 26],
      () => {
        win.unit = other;
        // The count is dropped so that the slider starts again at the most that can be had of the
        // other creature.
        delete win.count;
      },
      { on: other === unit },
    );
  });
  g.text(`Ждут: ${pool}`, x + 268, y + 120);
  g.text(`Прирост: ${Towns.growth(state, o, tier)} в неделю`, x + 268, y + 138, { size: 10, color: INK.quiet });
  // Zero is allowed here, unlike at the market, and it turns the button off.
  slider(g, town, win, [x + 20, y + 176, 430], max, 0);
  g.text(`Нанять: ${win.count}`, x + 20, y + 218, { bold: true, color: INK.gold });
  // At a count of zero the price of one is still shown, so the player sees what is missing.
  town.cost(g, price, x + 150, y + 218, Math.max(1, win.count!));
  // Nobody to hire may mean an empty pool or an empty purse, and the pool is named first.
  if (max === 0)
    g.text(pool === 0 ? 'Все уже служат. Новые придут в понедельник.' : 'Не хватает на одного.', x + 20, y + 244, {
      color: INK.news,
    });
  const hire = () => {
    // The count is read when the button is pressed, not when it was drawn; zero never reaches the
    // rules.
    if (win.count! > 0 && town.act(Towns.recruit(state, o, tier, unit, win.count!))) town.closeWin();
  };
  win.enter = hire;
  town.regions.button(g, 'hire', 'Нанять', [x + 20, y + 284, 150, 26], hire, { off: win.count === 0 });
};

const guild: Painter = (g, town) => {
  // A town without a guild may have no list, and then each floor is shown as not built.
  const steps = town.o.guild ?? [];
  const { x, y } = frame(g, town, 'Гильдия', 700, 400);
  const names = ['Первый и второй круг', 'Третий круг', 'Четвёртый круг'];
  const guest = town.guest;
  names.forEach((name, at) => {
    const top = y + 46 + at * 106;
    g.text(name, x + 18, top, { bold: true, color: INK.gold });
    // Floors go by index: the first list holds circles one and two together, the second the third
    // circle, the last the fourth.
    const spells = steps[at] ?? [];
    if (spells.length === 0) g.text('Этот этаж ещё не построен.', x + 18, top + 34, { color: INK.quiet });
    spells.forEach((id, index) => {
      const sx = x + 18 + index * 95;
      drawSpell(g, id, sx + 22, top + 12, 44);
      // Without a guest nothing counts as known. The tip tells the three cases apart: the guest
      // knows it, the guest does not, or nobody is there.
      const known = guest?.spells.includes(id) ?? false;
      g.text(SPELLS[id]!.name, sx + 44, top + 66, { align: 'center', size: 10, color: known ? INK.good : INK.text });
      town.regions.add({
        id: `spell-${id}`,
        x: sx,
        y: top + 10,
        w: 92,
        h: 64,
        info: () => [
          SPELLS[id]!.name,
          SPELLS[id]!.about,
          known ? 'Гость это знает' : guest ? 'Гостю ещё рано' : 'Учится герой, который войдёт',
        ],
      });
    });
  });
};

const market: Painter = (g, town, win) => {
  const { state, o, pid } = town;
  const { x, y } = frame(g, town, 'Рынок', 700, 400);
  // Draws one side of the exchange, and `side` is also the field of `win` that a click sets. The
  // count falls back to 1, because the old one belonged to another pair.
  const column = (side: 'from' | 'to', left: number, title: string) => {
    g.text(title, left, y + 52, { bold: true, color: INK.gold });
    RESOURCES.forEach(({ id, name }, at) => {
      const top = y + 64 + at * 28;
      town.regions.button(
        g,
        `${side}-${id}`,
        `${name}: ${town.res[id]}`,
        [left, top, 190, 25],
        () => {
          win[side] = id;
          win.count = 1;
        },
        { on: win[side] === id },
      );
      // Painted after its button, or the button would cover it.
      g.ctx.fillStyle = RES[id]!;
      g.ctx.fillRect(left + 7, top + 8, 9, 9);
    });
  };
  column('from', x + 18, 'Отдаём');
  column('to', x + 224, 'Получаем');
  // No quote is treated as a maximum of 0, which empties the slider, turns off the button and
  // shows one of the two refusals.
  const quote = Towns.quote(state, pid, win.from!, win.to!);
  const max = quote?.max ?? 0;
  slider(g, town, win, [x + 18, y + 272, 396], max);
  if (quote && max > 0) {
    // The slider counts what is received; the quote tells how much of the other resource that
    // takes.
    const give = quote.cost(win.count!);
    g.text(
      `${resourceName(win.from!)} ${give} → ${resourceName(win.to!).toLowerCase()} ${win.count}`,
      x + 18,
      y + 312,
      { bold: true },
    );
  } else
    g.text(win.from === win.to ? 'Менять шило на шило не к спеху.' : 'На это не хватит.', x + 18, y + 312, {
      color: INK.news,
    });
  // The window stays open after a trade, ready for another.
  const trade = () => {
    if (quote && max > 0) town.act(Towns.trade(state, pid, win.from!, win.to!, win.count!));
    win.count = 1; // One more click must not cost the whole purse.
  };
  win.enter = trade;
  town.regions.button(g, 'trade', 'Обменять', [x + 18, y + 330, 150, 26], trade, { off: max === 0 });
  g.text('Вещи недели', x + 440, y + 52, { bold: true, color: INK.gold });
  // The place in the list is what `buyArt` is given, so a sold thing keeps its place as an empty
  // card and is not filtered out.
  Towns.shop(o).forEach((art, at) => {
    const top = y + 66 + at * 84;
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 440, top, 244, 78);
    if (!art) {
      g.text('Продано', x + 562, top + 38, { align: 'center', color: INK.quiet });
      return;
    }
    drawArtifact(g.ctx, art, x + 446, top + 8, 40);
    g.text(ARTIFACTS[art]!.name, x + 494, top + 14, { bold: true });
    wrap('small', ARTIFACTS[art]!.about, 184)
      .slice(0, 2)
      .forEach((line, row) => {
        g.text(line, x + 494, top + 29 + row * 11, { size: 10, color: INK.quiet });
      });
    // The price is asked for the present guest, so it may differ from one hero to another.
    town.cost(g, { gold: Towns.artCost(town.guest, art) }, x + 494, top + 64);
    town.regions.button(
      g,
      `art${at}`,
      'Купить',
      [x + 604, top + 52, 74, 22],
      () => void town.act(Towns.buyArt(state, o, at)),
      {
        off: !town.guest,
        info: () => [town.guest ? 'Купить для гостя' : 'Покупает только герой в городе'],
      },
    );
  });
};

const tavern: Painter = (g, town, win) => {
  const { state, o } = town;
  const { x, y } = frame(g, town, nameOf(town, 'tavern'), 620, 400);
  // An empty text means that a hero can be hired; otherwise it is the reason, shown in the tips
  // and at the foot of the window.
  const why = Towns.hireBlock(state, o);
  // `at` is the place on the page from 0 to 2, not the place in the tavern's list; what the button
  // does comes in as `act`.
  const row = (hid: string | null, name: string, at: number, about: string, level: string, act: () => void) => {
    const top = y + 46 + at * 82;
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 16, top, 588, 76);
    if (hid) drawImageOf(g.ctx, `hero/${hid}`, x + 20, top + 4, 68);
    g.text(name, x + 100, top + 14, { bold: true, color: INK.gold });
    g.text(level, x + 100, top + 30, { size: 10, color: INK.quiet });
    wrap('small', about, 360)
      .slice(0, 3)
      .forEach((line, index) => {
        g.text(line, x + 100, top + 44 + index * 11, { size: 10 });
      });
    town.regions.button(g, `hire${at}`, 'Нанять', [x + 494, top + 42, 104, 26], act, {
      off: why !== '',
      info: () => [why || 'На службу, за 2500 золотых'],
    });
    town.cost(g, { gold: TOWN.heroPrice }, x + 500, top + 22);
  };
  // Whoever has come back is known already, and sits nearest to the door.
  const guests = [
    ...Towns.backHeroes(state, o).map(
      (hero) => (at: number) =>
        row(
          hero.hid,
          hero.name,
          at,
          'Вернулся с поля и делает вид, что всё так и задумано.',
          `${hero.level}-й уровень`,
          () => void town.act(Towns.hireBack(state, o, hero.id)),
        ),
    ),
    ...o.tavern.flatMap((hid, index) => {
      // Empty seats are dropped from view, but `index` still counts them, since `hire` needs the
      // place in the town's own list.
      const hero = hid ? HEROES[hid]! : null;
      if (!hero) return [];
      const level = `${CLASSES[hero.cls]!.name}. ${tellSpeciality(hero)}`;
      return [
        (at: number) => row(hid, hero.name, at, hero.life, level, () => void town.act(Towns.hire(state, o, index))),
      ];
    }),
  ];
  // Hiring shortens the list: with four guests, taking one while on page 1 leaves three and brings
  // the page back to 0. With nobody at all the page is −1, and the slice is empty.
  const page = Math.min(win.page ?? 0, Math.ceil(guests.length / 3) - 1);
  guests.slice(page * 3, page * 3 + 3).forEach((draw, at) => {
    draw(at);
  });
  const others = guests.length - 3;
  if (others > 0)
    town.regions.button(g, 'page', 'Кто ещё здесь?', [x + 340, y + 362, 140, 26], () => {
      // Goes round: with seven guests there are three pages, and after page 2 comes page 0.
      win.page = (page + 1) % Math.ceil(guests.length / 3);
    });
  if (guests.length === 0)
    g.text('За столами пусто. Новые лица бывают по понедельникам.', 400, y + 90, { align: 'center', color: INK.quiet });
  g.text('За соседним столом', x + 18, y + 306, { bold: true, color: INK.gold });
  wrap('text', Towns.rumor(state, o), 580)
    .slice(0, 2)
    .forEach((line, index) => {
      g.text(line, x + 18, y + 326 + index * 16);
    });
  if (why) g.text(why, x + 18, y + 376, { color: INK.news });
};

/**
 * The keys serve as the picture, the key of the price, the id given to the rules and the name
 * looked for among the hero's machines, so they must agree in all four places.
 */
const machines: Readonly<Record<string, readonly [string, string]>> = {
  ballista: ['Баллиста', 'Стреляет сама и далеко. Спорит, что попала.'],
  tent: ['Лазарет', 'Лечит раненых. Мёртвых вежливо провожает.'],
  cart: ['Телега со стрелами', 'У стрелков не кончается запас, у возницы терпение.'],
};
const smith: Painter = (g, town) => {
  const { x, y } = frame(g, town, nameOf(town, 'smithy'), 560, 300);
  Object.entries(machines).forEach(([id, [name, about]], at) => {
    const top = y + 46 + at * 66;
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 16, top, 528, 60);
    drawUnit(g, town.ui, id, x + 20, top + 4, 62, 52);
    g.text(name, x + 94, top + 16, { bold: true, color: INK.gold });
    g.text(about, x + 94, top + 34, { size: 10 });
    town.cost(g, { gold: Towns.machinePrices[id]! }, x + 94, top + 49);
    // Without a guest this is false, so the button still says buy, but it is off and the tip asks
    // for a hero.
    const has = town.guest?.machines.includes(id) ?? false;
    town.regions.button(
      g,
      id,
      has ? 'Есть' : 'Купить',
      [x + 440, top + 18, 96, 26],
      () => void town.act(Towns.buyMachine(town.state, town.o, id)),
      {
        off: !town.guest || has,
        info: () => [town.guest ? name : 'Купить может только герой в городе'],
      },
    );
  });
};

const caravan: Painter = (g, town, win) => {
  const { state, o, pid } = town;
  // Whatever the player owns and has not lost, if it is a town or a dwelling, except the town that
  // is to receive the caravan.
  const sources = state.map.objs.filter(
    (object) =>
      !object.gone && object !== o && object.owner === pid && (Holdings.isTown(object) || Towns.isDwelling(object)),
  );
  const { x, y } = frame(g, town, 'Обоз', 700, 400);
  if (sources.length === 0) {
    wrap(
      'text',
      'Обоз везёт новобранцев из других ваших городов и жилищ. Пока везти неоткуда: займите что-нибудь ещё.',
      560,
    ).forEach((line, at) => {
      g.text(line, 400, y + 90 + at * 18, { align: 'center' });
    });
    return;
  }
  // The remembered source may be unset or no longer among them; the first one then takes its
  // place.
  const source = sources.find(({ id }) => id === win.source) ?? sources[0]!;
  g.text('Откуда', x + 18, y + 50, { bold: true, color: INK.gold });
  // Nine rows end at y + 320, within the frame of 400; any further ones are not listed.
  sources.slice(0, 9).forEach((object, at) => {
    // An object without a name of its own goes by the creature that lives there.
    const name = object.name ?? UNITS[object.unit!]!.many;
    town.regions.button(
      g,
      `from${object.id}`,
      name,
      [x + 18, y + 62 + at * 29, 180, 26],
      () => {
        win.source = object.id;
        // The tiers left behind were chosen for the old source and would hide rows of the new one.
        delete win.rows;
      },
      { on: object === source },
    );
  });
  const rows = Towns.caravanRows(source);
  // Everybody is chosen until switched off: with tiers 1, 2 and 3 waiting and 2 in `win.rows`, 1
  // and 3 travel.
  const chosen = rows.filter(({ tier }) => !win.rows?.includes(tier));
  g.text('Кого', x + 218, y + 50, { bold: true, color: INK.gold });
  if (rows.length === 0) g.text('Там никто не ждёт.', x + 218, y + 74, { color: INK.quiet });
  rows.forEach((row, at) => {
    const isOn = chosen.includes(row);
    town.regions.button(
      g,
      `row${row.tier}`,
      `${UNITS[row.unit]!.many}: ${row.count}`,
      [x + 218, y + 62 + at * 29, 220, 26],
      () => {
        const left = win.rows ?? [];
        // Turned round on purpose: switching a row off adds its tier to the list, and switching it
        // on takes the tier out.
        win.rows = isOn ? [...left, row.tier] : left.filter((tier) => tier !== row.tier);
      },
      { on: isOn },
    );
  });
  const route = Towns.caravanRoute(state, source, o);
  // Without a route the map is drawn all the same, just with no path on it.
  town.drawRoute(g.ctx, route?.cells ?? [], o, x + 462, y + 62, 200);
  // An empty answer means that the caravan may leave; otherwise the reason stands in place of the
  // good news and turns off the button.
  const why = Towns.caravanWhy(state, source, o, chosen);
  if (chosen.length > 0) town.cost(g, Towns.caravanCost(o, chosen), x + 218, y + 290);
  wrap('text', why || 'Дорога свободна. Обоз выйдет сегодня.', 400).forEach((line, at) => {
    g.text(line, x + 218, y + 312 + at * 16, { color: why ? INK.news : INK.good });
  });
  const send = () => {
    if (town.act(Towns.sendCaravan(state, source, o, chosen), 'walk')) town.closeWin();
  };
  win.enter = send;
  town.regions.button(g, 'send', 'Отправить', [x + 218, y + 362, 150, 26], send, { off: why !== '' });
};

const contracts: Painter = (g, town) => {
  const { state, o, pid } = town;
  const { x, y } = frame(g, town, 'Ратуша контрактов', 700, 400);
  g.text('Предлагают', x + 18, y + 50, { bold: true, color: INK.gold });
  // Offers are taken by their place on this board, so they must be drawn in the order the rules
  // give.
  const board = Contracts.board(state, o);
  if (board.length === 0) g.text('На этой неделе всё разобрали.', x + 18, y + 76, { color: INK.quiet });
  board.forEach((offer, at) => {
    const top = y + 62 + at * 70;
    // A deal comes as two lines: what is asked and what is paid for it.
    const [asks, pays] = dealText(state, offer);
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 18, top, 324, 64);
    g.text(asks, x + 26, top + 14);
    g.text(pays, x + 26, top + 30, { color: INK.good });
    town.regions.button(
      g,
      `take${at}`,
      'Взяться',
      [x + 246, top + 38, 90, 22],
      () => void town.act(Contracts.take(state, o, at), 'page'),
    );
  });
  g.text('Обещано', x + 358, y + 50, { bold: true, color: INK.gold });
  const { deals } = state.players[pid]!;
  if (deals.length === 0) g.text('Вы никому ничего не обещали.', x + 358, y + 76, { color: INK.quiet });
  deals.forEach((deal, at) => {
    const top = y + 62 + at * 70;
    const [asks, pays] = dealText(state, deal);
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 358, top, 324, 64);
    g.text(asks, x + 366, top + 14);
    g.text(pays, x + 366, top + 30, { color: INK.good });
    // With a term on day 20 and today day 15, five days are left.
    g.text(`Осталось дней: ${deal.until - state.day}`, x + 366, top + 49, { size: 10, color: INK.quiet });
    // Only a supply is handed over by a button; the other kinds show just their text and term. A
    // deal is named by its id, not by its place.
    if (deal.kind === 'supply')
      town.regions.button(
        g,
        `give${deal.id}`,
        'Сдать',
        [x + 586, top + 38, 90, 22],
        () => void town.act(Contracts.deliver(state, o, deal.id)),
        {
          off: !Contracts.canDeliver(state, o, deal),
          info: () => ['Нужен герой в городе и весь груз'],
        },
      );
  });
  g.text('За раз идут три контракта, на каждый две недели.', x + 18, y + 380, { size: 10, color: INK.quiet });
};

const barrow: Painter = (g, town) => {
  const { state, o } = town;
  const { x, y } = frame(g, town, nameOf(town, 'barrow1'), 560, 380);
  if (o.barrow.length === 0)
    g.text('Здесь тихо. Павшие придут сами.', 400, y + 90, { align: 'center', color: INK.quiet });
  // Six rows end at y + 318, just above the button for all.
  o.barrow.slice(0, 6).forEach(({ unit, count }, at) => {
    const top = y + 46 + at * 46;
    const can = Towns.canRaise(o, unit);
    // The lesser of what may rise this week and what the gold allows: 10 may rise, but 200 gold at
    // 30 each gives 6.
    const afford = Math.min(can, Math.floor(town.res.gold / Towns.raisePrice(unit)));
    g.ctx.fillStyle = '#182040';
    g.ctx.fillRect(x + 16, top, 528, 42);
    drawUnit(g, town.ui, unit, x + 20, top + 2, 44, 38);
    g.text(`${UNITS[unit]!.many}: ${count}`, x + 76, top + 14, { bold: true });
    g.text(`На этой неделе встанут ${can}`, x + 76, top + 30, { size: 10, color: INK.quiet });
    // When none can be paid for, the price of one is shown.
    town.cost(g, { gold: Towns.raisePrice(unit) }, x + 300, top + 20, Math.max(1, afford));
    town.regions.button(
      g,
      `raise${at}`,
      `Поднять ${afford}`,
      [x + 420, top + 9, 116, 24],
      () => void town.act(Towns.raise(state, o, unit, afford)),
      { off: afford < 1 },
    );
  });
  // This rule answers only a list of events, so a result is made of it here: an empty list counts
  // as a refusal and gets a reason.
  const raiseAll = () => {
    const ev = Towns.raiseAll(state, o);
    town.act({ ok: ev.length > 0, why: 'Сегодня никто не встанет', ev });
  };
  town.regions.button(g, 'raiseall', 'Поднять всех', [x + 16, y + 342, 150, 26], raiseAll, {
    off: o.barrow.length === 0,
  });
};

const unit: Painter = (g, town, win) => {
  // Read from the live army on every frame. If the stack has gone meanwhile, the window closes
  // itself instead of drawing an empty place.
  const stack = win.army?.[win.slot ?? 0];
  if (!stack || !win.army) {
    town.closeWin();
    return;
  }
  const { state, o } = town;
  // No offer means that this town cannot improve the stack: the frame is then lower, and there is
  // neither a price nor a button.
  const offer = Towns.upgradeCost(o, stack);
  const { x, y } = frame(g, town, `${UNITS[stack.unit]!.many}: ${stack.count}`, 420, offer ? 290 : 230);
  town.drawStats(g, stack.unit, x + 20, y + 46);
  if (!offer) {
    g.text('Лучше их здесь пока не сделать.', x + 20, y + 176, { size: 10, color: INK.quiet });
    return;
  }
  g.text(`Станут: ${UNITS[offer.to]!.many}`, x + 20, y + 182, { bold: true, color: INK.good });
  town.cost(g, times(offer.cost, 1), x + 20, y + 204);
  // The rules get the army and the slot, not the stack, and the window closes only once they
  // agree.
  const go = () => {
    if (town.act(Towns.upgrade(state, o, win.army!, win.slot!))) town.closeWin();
  };
  win.enter = go;
  town.regions.button(g, 'upgrade', 'Улучшить', [x + 20, y + 252, 150, 26], go);
};

/** What each window shows. The one that only tells of a building is drawn by the town itself. */
export const windows: Readonly<Record<WindowKind, Painter>> = {
  blueprint,
  build,
  all,
  recruit,
  guild,
  market,
  tavern,
  smith,
  caravan,
  contracts,
  barrow,
  unit,
  // `TownView.draw` handles this kind before it looks in the table; the entry keeps the table
  // complete and leads to the same method.
  info: (g, town) => town.drawInfoWin(g),
};
