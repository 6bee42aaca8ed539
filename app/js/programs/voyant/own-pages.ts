/*
 * Gathers the modules of the browser's own pages, copies their operations onto the browser and
 * answers a table of sites by page key. `registerOwnSites` imports this module only when one of
 * these pages is loaded. The first call does all the work and later calls get the same table.
 */
import type { Site } from '#shell/sites/registry.ts';
import type { AppVoyant } from './browser.ts';
import { blazecardFps, blazecardParts, blazecardSite } from './pages/blazecard.ts';
import { chatMessagesKey, chatSite, saveChatRoomMessages } from './pages/chat.ts';
import { attachDimaWebmasterEvents, dimaSite } from './pages/dima.ts';
import { getGuestbookEntries, guestbookSite, guestbookStorageKey } from './pages/guestbook.ts';
import { getNewsCategories, newspaperSite } from './pages/newspaper.ts';
import { quipstackOperations, quipstackSite } from './pages/quipstack.ts';
import { attachQuorvexEvents, quorvexSite } from './pages/quorvex.ts';
import { renderSoftStore, softStoreSite } from './pages/soft-store.ts';
import { startSite } from './pages/start.ts';

const operationsOf = (browser: AppVoyant) => ({
  guestbookStorageKey,
  chatMessagesKey,
  blazecardParts,
  blazecardFps,
  renderSoftStore,
  getNewsCategories,
  attachQuorvexEvents,
  getGuestbookEntries,
  saveChatRoomMessages,
  attachDimaWebmasterEvents: attachDimaWebmasterEvents(browser),
  ...quipstackOperations(browser),
});

/**
 * Bound to the browser of the first call, because the sites close over it; a later call with
 * another browser still gets these.
 */
let sites: Record<string, Site> | undefined;

/** Gives the browser the operations of its own pages, once; answers these pages by their keys. */
export function addOwnPages(browser: AppVoyant): Record<string, Site> {
  if (sites) return sites;
  // Built once and kept, because `quipstackSite` receives the very object whose members the
  // browser gets.
  const operations = operationsOf(browser);
  // Comes before the sites are made, so their factories already find the operations on the
  // browser.
  Object.assign(browser, operations);
  sites = {
    voyant: startSite,
    softstore: softStoreSite(browser),
    eveningmodem: newspaperSite,
    quorvex: quorvexSite,
    guestbook: guestbookSite(browser),
    quipstack: quipstackSite(browser, operations),
    chat: chatSite(browser),
    dima: dimaSite(browser),
    blazecard: blazecardSite,
  };
  return sites;
}
