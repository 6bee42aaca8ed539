import { existsSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, test } from 'vitest';
import { nameOf, roomsOf } from '../tools/rooms.mjs';
import { drawByHand, type HandFrames } from './hand-frames.ts';
import { Machine } from './machine.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/** Whoever is seen from above may walk to where one clicks; all others walk by key. */
const walkByClick = ['duskmire', 'duskmire2'];
/** Here one goes from cell to cell, by less than a pixel a frame, or other threads draw: a picture may stand still. */
const mayStandStill = [
  'caseworks',
  'caseworks102',
  'caseworks103',
  'caseworks104',
  'caseworks105',
  'caseworks106',
  'caseworks201',
  'caseworks202',
  'ciriel98',
  'clockway',
  'fenmark98',
  'lanewar',
  'lumeway98',
  'plov',
  'quillon',
  'realmhold1',
  'realmhold98',
  'spirelane',
  'wastrel2',
];

/** Games tell by `state`, `screen` or `mode` that somebody plays. */
const isInPlay = (id: string): boolean => {
  const shown = window as unknown as Record<string, Record<string, unknown> | undefined>;
  const game = shown.wastrelUI ?? shown[id];
  const states = [game?.state, game?.screen, game?.mode, game?.gameStarted && 'play'];
  return states.some((state) => ['play', 'game', 'adventure'].includes(String(state)));
};

/** How many pixels in the middle of the picture change from each frame to the next. */
const changes = (frames: number): number[] => {
  const [width, height] = [200, 150];
  const middle = Object.assign(document.createElement('canvas'), { width, height });
  const pen = middle.getContext('2d', { willReadFrequently: true })!;
  const pictures: Uint8ClampedArray[] = [];
  (window as unknown as HandFrames).drawFrames(frames, () => {
    for (const canvas of document.querySelectorAll('canvas')) {
      const [left, top] = [(canvas.width - width) / 2, (canvas.height - height) / 2];
      if (canvas.width && canvas.offsetWidth) pen.drawImage(canvas, left, top, width, height, 0, 0, width, height);
    }
    pictures.push(pen.getImageData(0, 0, width, height).data);
  });
  const differ = (one: Uint8ClampedArray, other: Uint8ClampedArray) =>
    one.reduce((sum, value, at) => sum + Math.abs(value - other[at]!), 0);
  return pictures.slice(1).map((picture, at) => Math.round(differ(picture, pictures[at]!) / 1000));
};

const draw = (page: Page, frames: number) =>
  page.evaluate((count) => (window as unknown as HandFrames).drawFrames(count), frames);

/** What somebody does who has never seen the game: Enter, or a click on what is lit. */
async function goOn(page: Page, hasMouse: boolean): Promise<void> {
  const box = hasMouse ? await (await page.$('button:focus'))?.boundingBox() : undefined;
  if (box) await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
  else await page.keyboard.press('Enter');
  await draw(page, 5);
}

/** Walks forward, or back, and tells what each frame has changed. */
async function walk(page: Page, id: string, isBack = false): Promise<number[]> {
  const key = isBack ? 'KeyS' : 'KeyW';
  const isClick = walkByClick.includes(id);
  await page.mouse.move(320, 120);
  await (isClick ? page.mouse.down() : page.keyboard.down(key));
  await draw(page, 5);
  const changed = await page.evaluate(changes, 18);
  await (isClick ? page.mouse.up() : page.keyboard.up(key));
  return changed;
}

const usualOf = (changed: readonly number[]) => changed.toSorted((one, other) => one - other)[changed.length >> 1]!;
/** By night less of the picture changes. */
const faintest: Record<string, number> = { gallantry98: 10 };
const patience = 150;
/** On a machine that does much else. */
const loading = 800_000;

/** How much of what one sees differs between pictures of the page, from 0 to 1. */
const differences = async (pictures: readonly string[]): Promise<number[]> => {
  const [width, height] = [120, 90];
  const pen = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!;
  const seen: Uint8ClampedArray[] = [];
  for (const picture of pictures) {
    const response = await fetch(`data:image/png;base64,${picture}`);
    pen.drawImage(await createImageBitmap(await response.blob()), 0, 0, width, height);
    seen.push(pen.getImageData(0, 0, width, height).data);
  }
  const differ = (one: Uint8ClampedArray, other: Uint8ClampedArray) =>
    one.reduce((count, value, at) => count + Number(Math.abs(value - other[at]!) > 24), 0) / (3 * width * height);
  return seen.slice(1).map((one) => differ(one, seen[0]!));
};

/** Help covers the game, and whoever leaves it sees what he saw before. */
async function tryHelp(page: Page, id: string): Promise<string | undefined> {
  const look = async () => {
    await draw(page, 12);
    return (await page.screenshot()).toString('base64');
  };
  const pictures = [await look()];
  await page.keyboard.press('F1');
  pictures.push(await look());
  await page.keyboard.press('Escape');
  pictures.push(await look());
  const [help, after] = (await page.evaluate(differences, pictures)) as [number, number];
  if (!(await page.evaluate(isInPlay, id))) return 'Escape does not lead back from help into play';
  return help > 0.1 && after < help / 2 ? undefined : `F1 changes ${help} of the picture, and Escape leaves ${after}`;
}

/** What is on the page, for whoever cannot look at it. */
const told = (page: Page): Promise<string> =>
  page.evaluate(() => `${document.activeElement?.textContent} in ${document.body.innerText}`.slice(0, 600));

/** Takes what is lit until somebody plays; tells what is there when that leads nowhere. */
async function comeIntoPlay(page: Page, id: string): Promise<string | undefined> {
  const begun = Date.now();
  for (let presses = 0; !(await page.evaluate(isInPlay, id)); presses++) {
    if (presses > patience && Date.now() - begun > loading) return `${id}: ${await told(page)}`;
    if (presses > 20) await page.waitForTimeout(100); // It may still be making what it plays with.
    await goOn(page, presses % 2 === 1);
  }
  return undefined;
}

/** What goes wrong for somebody who plays the first minute. */
async function tryOut(page: Page, id: string): Promise<string | undefined> {
  const isWalking = (changed: readonly number[]) => usualOf(changed) > (faintest[id] ?? 20);
  const stuck = await comeIntoPlay(page, id);
  if (stuck) return `what is lit does not lead into play: ${stuck}`;
  if (mayStandStill.includes(id)) return tryHelp(page, id);
  // Somebody may have to be heard out first.
  for (let presses = 0; !isWalking(await walk(page, id)); presses++) {
    if (presses > patience) return 'nobody can walk';
    await goOn(page, false);
  }
  // Where F1 does nothing, Escape opens the pause menu, and nobody walks any more.
  await page.keyboard.press(id === 'duskmire2' ? 'KeyH' : 'F1');
  await draw(page, 2);
  await page.keyboard.press('Escape');
  const walks = [];
  for (const isBack of [true, false, true]) walks.push(await walk(page, id, isBack));
  if (!walks.some(isWalking)) return 'F1 does not help, or Escape does not lead back from there';
  // Whoever begins to walk is slow at first.
  const isSmooth = (changed: readonly number[]) => changed.slice(5).every((count) => count > usualOf(changed) / 4);
  return walks.some((changed) => isWalking(changed) && isSmooth(changed)) // There may be a wall.
    ? undefined
    : `frames stand still while somebody walks: ${walks.join(' / ')}`;
}

/** What changes in a game within a blink: the paths of its plain values, without what only listens to the hand. */
const changedIn = (id: string): string[] => {
  const shown = window as unknown as Record<string, object> & HandFrames;
  const values = () => {
    const found = new Map<string, unknown>([['sounds', shown.soundsBegun]]);
    const seen = new Set<object>();
    const read = (part: object, path: string, depth: number) => {
      const listens = 'held' in part && part.held instanceof Set;
      if (seen.has(part) || part instanceof Node || ArrayBuffer.isView(part) || listens) return;
      seen.add(part);
      const entries = Object.entries(part);
      if (entries.length > 80) return;
      for (const [name, value] of entries) {
        if (typeof value === 'object' && value) depth > 0 && read(value, `${path}.${name}`, depth - 1);
        else if (typeof value !== 'function') found.set(`${path}.${name}`, value);
      }
    };
    if (shown[id]) read(shown[id], id, 4);
    return found;
  };
  const before = values();
  shown.drawFrames(12);
  return [...values()].flatMap(([path, value]) => (before.get(path) === value ? [] : [path]));
};

/** The game's `Input` lies somewhere in its interface. */
const heldIn = (id: string): string[] => {
  const ui = (window as unknown as Record<string, object>)[id] ?? {};
  return Object.values(ui).flatMap((part) => (part?.held instanceof Set ? [...part.held] : []));
};

const isTaken = (page: Page) => page.evaluate(() => document.pointerLockElement !== null);

/** Where the mouse turns one's head: it strikes, aims and strikes at once, and a pause takes nothing of that away. */
async function tryHands(page: Page, id: string): Promise<string | undefined> {
  await page.mouse.click(240, 180);
  await draw(page, 3);
  if (!(await isTaken(page))) return;
  let isAnswered = false;
  for (let tries = 0; tries < 4 && !isAnswered; tries++) {
    const idle = await page.evaluate(changedIn, id);
    await page.mouse.down();
    const changed = await page.evaluate(changedIn, id);
    isAnswered = changed.some((path) => !idle.includes(path));
    await page.mouse.down({ button: 'right' });
    await draw(page, 5);
    await page.mouse.up();
    await page.mouse.up({ button: 'right' });
    await draw(page, 5);
  }
  if (!isAnswered) return 'the left button is heard by nobody';
  const held = await page.evaluate(heldIn, id);
  if (held.length) return `${held} is still held though nobody holds it`;
  // Escape, as browsers keep it for themselves.
  await page.evaluate(() => document.exitPointerLock());
  await draw(page, 10);
  if (await isTaken(page)) return 'Escape opens no pause';
  for (let presses = 0; presses < 5 && !(await isTaken(page)); presses++) await goOn(page, true);
  if ((await isTaken(page)) && (await page.evaluate(isInPlay, id))) return;
  return `the pause keeps the pointer: ${await told(page)}`;
}

/** The slots in which a game waits that was left for another one. */
const slotsOf = async (id: string): Promise<number> => {
  const small = Object.keys(localStorage).filter((key) => new RegExp(`^orvane_${id}_save_spared\\d$`).test(key)).length;
  if (!(await indexedDB.databases()).some(({ name }) => name === `orvane_${id}`)) return small;
  const large = await new Promise<number>((done) => {
    const request = indexedDB.open(`orvane_${id}`);
    request.onsuccess = () => {
      const database = request.result;
      if (!database.objectStoreNames.contains('about')) return done(0);
      const keys = database.transaction('about').objectStore('about').getAllKeys();
      keys.onsuccess = () => {
        done(keys.result.filter((key) => String(key).startsWith('spared')).length);
        database.close();
      };
    };
  });
  return small + large;
};

/** Whoever closes the page and comes back another evening is led into his own game by what is lit. */
async function comeBack(page: Page, id: string): Promise<string | undefined> {
  // A game of some seconds would be missed by nobody.
  const hasBookmark = await page.evaluate(findBookmark, id);
  if (hasBookmark) await page.evaluate(() => (window as unknown as { bookmark: Kept }).bookmark.step(600));
  await page.reload();
  const slots = await page.evaluate(slotsOf, id);
  // He sees whether there is something to go on with before he takes what is lit.
  const meanwhile = () => draw(page, 2);
  if (
    hasBookmark &&
    !((await comesTrue(page, findBookmark, meanwhile, id)) && (await comesTrue(page, isListRead, meanwhile)))
  )
    return 'nobody knows what was kept';
  const stuck = await comeIntoPlay(page, id);
  if (stuck) return `what is lit does not lead back into play: ${stuck}`;
  return (await page.evaluate(slotsOf, id)) > slots ? 'what is lit begins a new game beside the old one' : undefined;
}

/** What these begin, nobody takes up again: it is short, and they ask before it is lost. */
const keepNothing: Record<string, string> = {
  brawlcrest3: 'a fight',
  clockway: 'the prologue',
  goalcrown98: 'a match',
  greenmere: 'a walk',
  hockey: 'a match',
  lanewar: 'a match',
  neon_racer: 'a race',
  plov: 'a supper',
  quillon: 'an afternoon',
  spirelane: 'a match',
  tarmak: 'a drive',
  voltgrave3: 'a match',
};

/** The `Bookmark` of a game, somewhere in its interface. */
interface Kept {
  hasTold: boolean;
  /** Until it is known what lies on the disk. */
  listing: unknown;
  /** Large records on their way there. */
  underWay: { size: number };
  options: {
    open(...found: unknown[]): unknown;
    here(): { data: unknown } | undefined;
    slot?: unknown;
    slotOf?: unknown;
    saves: { list: { slot: unknown; time: number }[]; save(slot: string, name: string, data: unknown): unknown };
  };
  step(seconds: number): void;
  keep(): void;
  goOn(slot?: string): unknown;
}
const findBookmark = (id: string): boolean => {
  const partsOf = (whole: unknown): unknown[] =>
    whole instanceof Object && !(whole instanceof Node) ? Object.values(whole) : [];
  const shown = window as unknown as Record<string, unknown> & { bookmark: Kept; opened: number };
  const parts = partsOf(shown.wastrelUI ?? shown[id]);
  const found = [...parts, ...parts.flatMap(partsOf)].find((part) => Object(part).goOn && Object(part).options?.open);
  if (!found) return false;
  const bookmark = found as Kept;
  const { open } = bookmark.options;
  Object.assign(window, { bookmark, opened: 0 });
  bookmark.options.open = (...found) => {
    shown.opened++;
    return open.apply(bookmark.options, found);
  };
  return true;
};

const isListRead = () => (window as unknown as { bookmark: Kept }).bookmark.listing === undefined;
const isRefusalTold = () => (window as unknown as { bookmark: Kept }).bookmark.hasTold;
const isLedBack = () => (window as unknown as { opened: number }).opened > 0;

/** Tries a deed of the page until it is done: a busy disk may take its time. */
async function comesTrue(
  page: Page,
  deed: (id: string) => unknown,
  meanwhile: () => Promise<void>,
  id = '',
): Promise<boolean> {
  const begun = Date.now();
  for (let tries = 0; tries < patience || Date.now() - begun < loading; tries++) {
    if (await page.evaluate(deed, id)) return true;
    await page.waitForTimeout(50);
    if (tries > 2) await meanwhile();
  }
  return false;
}

/** A talk or a scene may have to end before anything can be kept. */
async function playOn(page: Page): Promise<void> {
  await draw(page, 40);
  await goOn(page, false);
  await page.evaluate(() => (window as unknown as { bookmark: Kept }).bookmark.keep());
}

/** There is no room on the disk: that is told, and the open window remembers. */
async function fillDisk(page: Page, id: string): Promise<string | undefined> {
  if (keepNothing[id]) return;
  if (!(await page.evaluate(findBookmark, id))) return 'nothing remembers where one is';
  await page.evaluate(() => {
    Object.assign(window, { isDiskFull: true });
    (window as unknown as { bookmark: Kept }).bookmark.keep();
  });
  if (!(await comesTrue(page, isRefusalTold, () => playOn(page))))
    return `a full disk is told by nobody: ${await told(page)}`;
  await page.evaluate(() => void (window as unknown as { bookmark: Kept }).bookmark.goOn());
  if (!(await comesTrue(page, isLedBack, () => draw(page, 2)))) return 'with a full disk nothing leads back';
  const stuck = await comeIntoPlay(page, id);
  if (stuck) return `with a full disk nobody plays on: ${stuck}`;
  await page.evaluate(() => Object.assign(window, { isDiskFull: false }));
  return undefined;
}

/** Here only deeds count: whoever looks at an older record for hours has nothing new to keep. */
const countDeeds = ['realmhold1'];

const keepOlder = async () => {
  const { saves, here } = (window as unknown as { bookmark: Kept }).bookmark.options;
  const place = here();
  return place && (await saves.save('quick', '', place.data));
};
/** Plays some minutes, and tells when they are kept. */
const playLonger = () => {
  const shown = window as unknown as { bookmark: Kept; latest?: number };
  const { bookmark } = shown;
  const newest = () => Math.max(...bookmark.options.saves.list.map(({ time }) => time));
  shown.latest ??= newest();
  if (newest() > shown.latest) {
    delete shown.latest;
    return true;
  }
  if (bookmark.underWay.size === 0) bookmark.step(180); // A slow disk would have to write them all.
  return false;
};
const areBothThere = () => {
  const slots = (window as unknown as { bookmark: Kept }).bookmark.options.saves.list.map(({ slot }) => String(slot));
  return slots.includes('quick') && slots.some((slot) => slot.startsWith('spared'));
};

const whatIsThere = () => {
  const { list } = (window as unknown as { bookmark: Kept }).bookmark.options.saves;
  return JSON.stringify(list.map((save) => ({ ...save, picture: undefined })));
};

/** An evening's game, an older record taken up, two minutes played: both are there. */
async function takeUpOlder(page: Page, id: string): Promise<string | undefined> {
  if (keepNothing[id]) return;
  const areLives = () => {
    const { slot, slotOf } = (window as unknown as { bookmark: Kept }).bookmark.options;
    return slot !== undefined && slotOf === undefined; // Each has one record.
  };
  if (await page.evaluate(areLives)) return;
  const meanwhile = () => playOn(page);
  if (!(await comesTrue(page, keepOlder, meanwhile))) return 'nothing can be kept';
  if (!(await comesTrue(page, playLonger, meanwhile))) return 'an evening is not kept';
  await page.evaluate(() => {
    Object.assign(window, { opened: 0 });
    void (window as unknown as { bookmark: Kept }).bookmark.goOn('quick');
  });
  if (!(await comesTrue(page, isLedBack, () => draw(page, 2)))) return 'an older record cannot be taken up';
  const stuck = await comeIntoPlay(page, id);
  if (stuck) return `from an older record nobody plays on: ${stuck}`;
  if (!countDeeds.includes(id) && !(await comesTrue(page, playLonger, meanwhile)))
    return 'what follows an older record is not kept';
  // Large records are written one after the other.
  if (await comesTrue(page, areBothThere, () => draw(page, 2))) return;
  return `${id}: an older record costs the newer evening, there is ${await page.evaluate(whatIsThere)}`;
}

const names: string[] = roomsOf('games').map(nameOf);
const withPage = names.filter((id) => existsSync(`build/app/${id}.html`));

/** A host that has much else to do may let a connection go. Had the game needed what was asked for, nobody could play. */
const isHurry = (trouble: string) => trouble.endsWith('net::ERR_EMPTY_RESPONSE');

/** Without a graphics card, several large lands are painted at once. */
const timeout = 1_500_000;

test.concurrent.for(withPage)('%s is played by somebody who has never seen it', { timeout }, async (id, context) => {
  const { expect, onTestFinished } = context;
  const visitor = await machine.visitor();
  onTestFinished(() => visitor.close());
  await visitor.addInitScript(drawByHand);
  const troubles: string[] = [];
  const page = await machine.open(visitor, `${id}.html`, troubles);
  await page.setViewportSize({ width: 480, height: 360 });
  for (const step of [tryOut, tryHands, comeBack, fillDisk, takeUpOlder])
    expect([await step(page, id), ...troubles.filter((one) => !isHurry(one))]).toEqual([undefined]);
});
