import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const games = 'app/js/games/';

/** Whatever games call the shelf on which their records lie. */
const readsRecord = /\b(saves|shelf|store|wars|acts|evenings|campaigns|cups|walks)(\.load\(|\(\)\[)/;

/** Who reads a record without playing on from it. */
const onlyLook: Record<string, string> = {
  'adventures/verbix-quest/verbix-quest.ts': 'one night, and no other beside it',
  'outdoors/cubeloam98/worlds.ts': 'copies a world',
  'outdoors/quillon/walks.ts': 'the list tells of each walk',
  'outdoors/skysong98/screens/menus.ts': 'whoever only looked into an episode has nothing to keep',
  'roleplaying/ciriel98/view/keeping.ts': 'finds what F5 kept in earlier releases',
  'roleplaying/ciriel98/view/menus.ts': 'the list tells the hour',
  'roleplaying/duskmire2/front/heroes.ts': 'shows who waits at the fire',
  'roleplaying/lumeway98/saves.ts': 'tells who travels along',
  'roleplaying/lumeway98/view/screens/transfer.ts': 'knows which journeys of a file are here already',
  'roleplaying/lumewayo/front/keeper.ts': 'is the shelf',
  'shooters/gallantry98/front/ui.ts': 'the campaign waits in the record of an earlier mission',
  'shooters/stoutjack/front/ui.ts': 'the menu lights the level that was reached',
  'strategy/realmhold1/game-ui.ts': 'knows whether anything has changed',
  'strategy/realmhold98/front/slots.ts': 'maps, not games',
};

test('no game takes up a record past its bookmark, which spares the newer one', () => {
  const sources = readdirSync(games, { recursive: true, encoding: 'utf8' })
    .map((name) => name.replaceAll('\\', '/'))
    .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts') && !name.includes('/bot/'));
  const reading = sources.filter((name) => readsRecord.test(readFileSync(games + name, 'utf8')));
  expect(reading.sort()).toEqual(Object.keys(onlyLook).sort());
});
