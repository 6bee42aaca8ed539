// Opens a game on its own page for the tools that measure and photograph it.
import { withPage } from './pages.mjs';

/** Hands `use` a page on which the game runs; everything ends with it. Whoever measures opens it in `withOwnPage`. */
export async function withGame(game, { width = 800, height = 576, prepare, open = withPage }, use) {
  return open({ viewport: { width, height }, tells: ['error'] }, async (page) => {
    await page.addInitScript(() => {
      globalThis.pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));
      // A browser without a screen draws two frames a second, and less each time, while a page holds the pointer.
      Element.prototype.requestPointerLock = () => Promise.reject(new Error('There is no mouse to hold'));
    });
    if (prepare) await page.addInitScript(prepare);
    await page.goto(`${game}.html`);
    return await use(page);
  });
}

/** Runs the text of an asynchronous function body in the page. */
export const runScript = (page, script) =>
  page.evaluate((text) => new (Object.getPrototypeOf(async () => {}).constructor)(text)(), script);
