/*
 * Checks the rules of the game by playing it without a browser around it. Most tests build a
 * registered hero, put him into the situation they need and call the game's functions directly;
 * the last ones go through act or the rendered site. Seeds are fixed, so chance falls the same way
 * on each run. Two tests look at the tables as a whole: one searches for a trade that earns money,
 * the other walks the road.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Deal, profits } from '../../testing/profits.ts';
import { act } from './acts.ts';
import { ladder } from './arena.ts';
import { sayInChat } from './chat.ts';
import { moveCost, relightIntent, startRoadCombat } from './fight.ts';
import {
  equip,
  isForSale,
  lotPrice,
  makeItem,
  offerLot,
  restockCommission,
  smeltGives,
  temperCost,
  withdrawLot,
} from './gear.ts';
import { advanceContract, awardXp, claimContract, takeContract } from './growth.ts';
import { cells, durCells } from './markup.ts';
import type { GameState, Item } from './records.ts';
import { move, reachableIds, sendCourier } from './road.ts';
import { DizedivSite, parseRoute } from './site.ts';
import { heroStats, itemTitle, loadState, newState, saveState } from './state.ts';
import { CHAT_CHANNELS } from './tables/chat.ts';
import { ITEMS } from './tables/items.ts';
import { COMMISSION_POOL } from './tables/lots.ts';
import { NODES, SHORTCUTS } from './tables/road.ts';
import { duel, outing, settle } from './test-player.ts';

// Some tests save a hero; without this the next one would start with him, and parseRoute would
// answer differently.
afterEach(() => localStorage.clear());

/**
 * Skips the register deed, so this hero starts without the stick, cap and pasty.
 */
const registered = (seed = 1): GameState => ({ ...newState(seed), registered: true });
/**
 * Puts a thing into the inventory without equipping it; more overwrites single fields, such as
 * temper.
 */
const give = (state: GameState, id: string, more: Partial<Item> = {}): Item => {
  const item = Object.assign(makeItem(state, id)!, more);
  state.inventory.push(item);
  return item;
};

test('experience, hauls and couriers count as told', () => {
  const state = registered();
  awardXp(state, 250);
  expect([state.hero.level, state.hero.xp, state.hero.xpNext, state.hero.statPoints]).toEqual([3, 5, 210, 4]);
  state.contracts.haul80 = { progress: 0, claimed: false };
  // The best single haul counts, not the sum: 40 and then 30 leave the progress at 40, not 70.
  for (const haul of [40, 30]) advanceContract(state, 'bank_haul', 'any', haul);
  expect(state.contracts.haul80.progress).toBe(40);
  // Pairs of what is in the bag and what reaches home. The courier takes his part even of a bag of
  // 1, which then brings nothing, though the sending itself succeeds.
  for (const [bag, banked] of [
    [7, 5],
    [1, 0],
    [20, 17],
  ] as const) {
    // Set anew for each pair, since sending changes the purse and the heat; the hero himself must
    // stay where he is.
    Object.assign(state.road, { currentNodeId: 'wheel', lootBag: { groshi: bag, iron: 0 }, heat: 9 });
    const before = state.hero.groshi;
    expect(sendCourier(state)).toBe(true);
    expect([state.hero.groshi - before, state.road.heat, state.road.currentNodeId]).toEqual([banked, 0, 'wheel']);
  }
});

test('paths that were cleared before the paper was taken count', () => {
  const state = registered();
  state.hero.level = 5;
  // The six paths are opened before the contract is taken, and no later event reports them, so the
  // claim can only succeed if taking it counts what is already there.
  for (const key of Object.keys(SHORTCUTS).slice(0, 6)) state.road.shortcuts[key] = true;
  expect([takeContract(state, 'paths'), claimContract(state, 'paths')]).toEqual([true, true]);
});

test('whoever lost a fight sees his wounds, though he is well again at home', () => {
  const state = registered();
  state.road = { ...state.road, currentNodeId: 'post', trail: ['gate', 'post'] };
  startRoadCombat(state, 'goose');
  // One point of health against a foe with 999 makes sure that the fight is lost, and so that the
  // loop ends with the result the test needs.
  state.hero.hp = 1;
  state.combat!.foe.hp = 999;
  while (!state.combat!.finished) act(state, 'strike', { stance: 'guard' });
  // The finished fight keeps the hero's health as it was at the end, 0, apart from his present
  // health, which is full again.
  expect([state.combat!.result, state.combat!.left!.hp, state.hero.hp]).toEqual(['lost', 0, heroStats(state).maxHp]);
});

test('from a hostile place there is only the way back', () => {
  const state = registered();
  state.road = { ...state.road, currentNodeId: 'ford', trail: ['gate', 'toll', 'ford'] };
  // An uncleared place leaves only the step before it on the trail, whatever other roads start
  // there.
  expect(reachableIds(state)).toEqual(['toll']);
  // Without a step before it there is no way out at all, and move refuses; once the place is
  // cleared, all its connections open.
  state.road.trail = ['ford'];
  expect(reachableIds(state)).toEqual([]);
  expect(move(state, 'bank')).toBe(false);
  state.road.clearedNodes.ford = true;
  expect(reachableIds(state)).toEqual(NODES.ford!.connections);
});

test('a false intent is seen on the road, none in the arena', () => {
  const state = registered();
  startRoadCombat(state, 'goose');
  const intent = state.combat!.intent;
  // Whether the intent is read may differ from round to round, so the expected values are worked
  // out from intent.read after each call. Unread, the false stance is shown; hidden is true only
  // in the arena.
  for (let round = 0; round < 40; round++) {
    intent.move = { stance: 'thrust', fakeAs: 'guard' };
    for (const mode of ['road', 'arena'] as const) {
      state.combat!.mode = mode;
      relightIntent(state);
      expect([intent.hidden, intent.seenStance]).toEqual([
        mode === 'arena' && !intent.read,
        intent.read ? 'thrust' : 'guard',
      ]);
    }
  }
  expect(moveCost('cleave', true, 'narrow', 'dragoon', true)).toBe(29);
  expect(moveCost('cleave', false, 'narrow', 'miner', true)).toBe(15);
  expect(moveCost('thrust', true, 'open', 'dragoon', true)).toBe(6);
});

test('armour that takes health away takes no life', () => {
  const state = registered();
  equip(state, give(state, 'crown').uid);
  // Health is full before the change of armour, so it has to be exactly full after it as well:
  // neither above the new maximum nor below it.
  state.hero.hp = heroStats(state).maxHp;
  equip(state, give(state, 'bucket').uid);
  expect(state.hero.hp).toBe(heroStats(state).maxHp);
});

test('things offered, withdrawn and restocked never share an id', () => {
  const state = registered();
  restockCommission(state);
  const own = give(state, 'quilt', { temper: 2 });
  offerLot(state, own.uid);
  // The hero's own lot is the last in the list, because offering adds it at the end.
  withdrawLot(state, state.commissionLots.at(-1)!.lotId);
  // Two lots go, so that restocking has places to fill and must hand out new ids.
  state.commissionLots.splice(0, 2);
  restockCommission(state);
  const ids = [...state.inventory.map(({ uid }) => uid), ...state.commissionLots.map(({ lotId }) => lotId)];
  // The first four characters are cut off, so things and lots are compared by the rest of their
  // ids. The same rest behind two different beginnings counts as a clash.
  expect(new Set(ids.map((id) => id.slice(4))).size).toBe(ids.length);
  // The temper has to survive being offered and withdrawn.
  expect(itemTitle(state.inventory[0]!)).toBe('Одеяло стёганое +2');
});

test('no round of trade earns anything', () => {
  const state = registered();
  // Each deal turns some goods into others, and profits looks for chains that end with more groshi
  // than they began with.
  const deals: Deal[] = [];
  // A thing at another temper is another good, such as "quilt+2", so that tempering becomes a step
  // in a chain.
  const named = (id: string, temper: number) => `${id}+${temper}`;
  for (const [id, { costGroshi = 0, costIron = 0, costTokens = 0, slot }] of Object.entries(ITEMS)) {
    // Consumables are dealt with at temper 0 alone, and get no deals for smelting or tempering.
    const most = slot === 'consumable' ? 0 : 5;
    if (isForSale(id))
      deals.push({
        name: `buy ${id}`,
        give: { groshi: costGroshi, iron: costIron, tokens: costTokens },
        get: { [named(id, 0)]: 1 },
      });
    for (let temper = 0; temper <= most; temper++) {
      const item = { ...makeItem(state, id, temper)! };
      const thing = named(id, temper);
      deals.push({ name: `sell ${thing}`, give: { [thing]: 1 }, get: { groshi: lotPrice(item) } });
      if (most) deals.push({ name: `smelt ${thing}`, give: { [thing]: 1 }, get: { ...smeltGives(state, item) } });
      if (temper < most)
        deals.push({
          name: `temper ${thing}`,
          give: { [thing]: 1, ...temperCost(item) },
          get: { [named(id, temper + 1)]: 1 },
        });
    }
  }
  // Mended at once, which costs more: whatever is worn counts as whole here.
  for (const { itemId, temper, priceGroshi } of COMMISSION_POOL)
    deals.push({ name: `lot ${itemId}`, give: { groshi: priceGroshi }, get: { [named(itemId, temper)]: 1 } });
  expect(profits(deals, 'groshi')).toEqual([]);
});

test('the road leads everywhere, and every table names what exists', () => {
  const reached = new Set(['gate']);
  // A Set also visits what is added while it is being walked, so this one loop follows the road to
  // its end; ids already seen are not added twice.
  for (const id of reached) for (const next of NODES[id]!.connections) reached.add(next);
  expect(reached.size).toBe(Object.keys(NODES).length);
  for (const { from, to } of Object.values(SHORTCUTS)) {
    expect(NODES[from] && NODES[to]).toBeTruthy();
    // A shortcut must join places that have no direct road from its start, or opening it would
    // bring nothing.
    expect(NODES[from]!.connections).not.toContain(to);
  }
  for (const { replies } of Object.values(CHAT_CHANNELS)) expect(replies).toHaveLength(40);
});

test('a careful hero grows, a greedy one loses his bag more often than he likes', () => {
  const play = (isCareful: boolean) => {
    // Both players begin with the same seed, so they differ only in how careful they are.
    const state = registered(3);
    let lost = 0;
    for (let day = 0; day < 150; day++) {
      // The hero settles his affairs before each outing, so what he brought home counts on the
      // next.
      settle(state);
      lost += Number(outing(state, isCareful).isLost);
    }
    return { state, lost };
  };
  const [careful, greedy] = [play(true), play(false)];
  expect(careful.state.outings).toBe(150);
  expect(careful.state.hero.level).toBeGreaterThan(12);
  expect(careful.state.hasSeenEnd).toBe(true);
  expect(careful.lost).toBeLessThan(15);
  // Measured against the careful player, not a fixed number: if he loses 5 bags, the greedy one
  // must lose at least 11.
  expect(greedy.lost).toBeGreaterThan(2 * careful.lost);
  duel(careful.state, 'masha');
  // Exactly 1 also shows that none of the 150 outings counted as a win in the arena.
  expect(careful.state.hero.arenaWins).toBe(1);
  expect(ladder(careful.state).map(({ rating }) => rating)).toEqual(
    ladder(careful.state)
      .map(({ rating }) => rating)
      .sort((one, other) => other - one),
  );
});

test('bars and addresses', () => {
  // Counts how often a class stands in quotes: splitting gives one piece more than there are
  // matches.
  const filled = (markup: string, style: string) => markup.split(`"${style}"`).length - 1;
  // A trace of 0.04 still lights one cell, 0 lights none, a maximum of 0 does not break the sum,
  // and 12 of 10 stops at 10 cells.
  for (const [now, most, full] of [
    [0.04, 10, 1],
    [0, 10, 0],
    [4, 0, 0],
    [12, 10, 10],
  ] as const)
    expect(filled(cells(now, most, 'on'), 'on')).toBe(full);
  const worn = durCells({ uid: '', itemId: 'poker', temper: 0, durability: 5, maxDurability: 12 });
  expect([filled(worn, 'ar-cell-hp'), worn.includes('5/12')]).toEqual([3, true]);
  // The www, capitals, query, fragment and doubled or trailing slashes must not matter.
  for (const address of ['http://www.dizediv.rec/Square.HTML?a=1#b', 'HTTPS://dizediv.rec//square/'])
    expect(parseRoute(address)).toBe('square');
  expect([parseRoute(), parseRoute('http://dizediv.rec/nowhere')]).toEqual(['gate', 'missing']);
  // The bare address depends on the saved state: the gate for a newcomer, the square once a
  // registered hero is saved.
  saveState(registered());
  expect(parseRoute('http://dizediv.rec')).toBe('square');
});

test('a name of signs that nobody sees is no name, and what is left is text', () => {
  // A sign that turns the line round is dropped, a name of nothing but unseen signs becomes the
  // default, and markup is kept letter for letter, since escaping belongs to drawing and not to
  // storing.
  for (const [typed, kept] of [
    ['\u202Eоборотень', 'оборотень'],
    [' \u200B\u0000 ', 'Путник'],
    ['<b>"&amp;</b>', '<b>"&amp;</b>'],
  ] as const) {
    const state = newState(1);
    act(state, 'register', { handle: typed });
    expect(state.hero.handle).toBe(kept);
  }
});

test('two windows play with one hero, each on its own page, and names stay text', () => {
  const site = new DizedivSite();
  const shown: string[] = [];
  // Stands in for the browser and only notes which address it was asked to draw again.
  const browser = { navigate: vi.fn(), renderPage: (_window: WindowRecord, address: string) => shown.push(address) };
  const open = (address: string) => {
    const container = document.createElement('div');
    container.innerHTML = site.renderSite(address);
    site.attachEvents({} as WindowRecord, container, browser as unknown as VoyantNeighbour);
    return container;
  };
  const gate = open(site.baseUrl);
  // Its 11 characters fit into the 16 allowed, so the whole tag reaches the pages.
  gate.querySelector<HTMLInputElement>('[name=handle]')!.value = '<img src=x>';
  gate.querySelector('.ar-enter')!.dispatchEvent(new Event('submit', { cancelable: true }));
  expect(loadState().hero.handle).toBe('<img src=x>');
  // Both pages are drawn before either is clicked, so the second click would undo the first if
  // each window kept a hero of its own.
  const [shop, board] = [open(`${site.baseUrl}shop.html`), open(`${site.baseUrl}contracts.html`)];
  shop.querySelector<HTMLElement>('[data-item="stick"]')!.click();
  board.querySelector<HTMLElement>('[data-id="wheel"]')!.click();
  expect(shown).toEqual([`${site.baseUrl}shop.html`, `${site.baseUrl}contracts.html`]);
  const state = loadState();
  // Four things are the three from registration and the stick just bought; the contract from the
  // other window is there too.
  expect([state.inventory.length, Object.keys(state.contracts)]).toEqual([4, ['wheel']]);
  // Blank text is not said, so no reply is used up.
  sayInChat(state, '   ');
  expect(state.chatReplyCursor).toBe(0);
  sayInChat(state, '<b>привет</b>');
  // If a page failed to escape the name or the chat line, a real image or bold element would turn
  // up here.
  for (const page of ['square', 'hero', 'arena', 'chat', 'fight', 'road', 'smith', 'commission', 'beasts'])
    expect(open(`${site.baseUrl}${page}.html`).querySelector('img[src="x"], .ar-talk p b b')).toBeNull();
  // A message is shown once.
  expect(site.renderSite(site.baseUrl)).not.toContain('ar-tape');
});
