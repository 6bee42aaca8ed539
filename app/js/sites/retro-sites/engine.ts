/*
 * Fits several small sites to the one interface the browser uses for a site. siteOf looks up a
 * table of render and attach functions and wraps them in a Site object. Functions that need state
 * receive the one engine object, whose fields can carry it from an event to the next drawing.
 */
import './common.css';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { findSite, type Site, type SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { attachBookloftEvents, bookloftPages, renderBookloft } from './bookloft.ts';
import { defaultBook } from './bookloft-books.ts';
import { attachEchomossEvents, echomossPages, initEchomossStorage, renderEchomoss } from './echomoss.ts';
import { attachHoopcometEvents, renderHoopcomet } from './hoopcomet.ts';
import { attachLookwellEvents, lookwellTitle, renderLookwell } from './lookwell.ts';
import { attachPinglePortalEvents, renderPinglePortal } from './pingle.ts';
import { attachPlaymoorEvents, playmoorPages, renderPlaymoor } from './playmoor.ts';
import { archiveTracks, attachTunebarrelEvents, renderTunebarrel, renderTunebarrelTracks } from './tunebarrel.ts';
import { attachY2KEvents, renderY2K } from './y2k.ts';

/** Draws the small sites that have no object of their own, and keeps what each of them shows. */
export class RetroSitesEngine {
  bookloftTheme = 'light';
  bookloftFontSize = '13px';
  activeBookloftBook = defaultBook;
  playmoorActiveTab = 'main';
  playmoorActiveVideo = 'content/playmoor/SKULLHUNT.mp4';
  echomossActiveEcho = 'ru.game';
  echomossActiveMsgId: string | null = null;
  readonly echomossStorageKey = 'orvane_echomoss_messages_v1';
  hoopcometActiveTab = 'main';
  y2kTestRunning = false;
  y2kTestProgress = 0;
  y2kCertified = false;

  constructor() {
    // Class fields are set before the constructor body runs, so the arrow function below and
    // echomossStorageKey already exist here.
    this.initEchomossStorage();
  }

  initEchomossStorage = () => initEchomossStorage(this);
  getTunebarrelArchiveTracks = archiveTracks;
  renderTunebarrelTracks = renderTunebarrelTracks;
  renderPinglePortal = renderPinglePortal;
  renderWebRing = webRing;
  attachY2KEvents = (shownIn: WindowRecord, container: HTMLElement) => attachY2KEvents(this, shownIn, container);
  attachLookwellEvents = attachLookwellEvents;
}

export { readSites } from './lookwell-index.ts';

/**
 * One object for as long as the program runs: its fields survive moving between sites and are
 * shared by windows, but a reload resets them.
 */
const retroSites = new RetroSitesEngine();

type Render = (engine: RetroSitesEngine, address: string) => string;
/**
 * again draws the site anew in the window it was attached to, so an attach function needs to know
 * neither the browser nor the base address.
 */
type Attach = (engine: RetroSitesEngine, shownIn: WindowRecord, container: HTMLElement, again: () => void) => void;

interface Member {
  render: Render;
  attach: Attach;
  title?: (address: string) => string;
  /**
   * A site without pages offers none to search, and its title comes from title or the registry.
   */
  pages?: (engine: RetroSitesEngine) => readonly SitePage[];
}

/**
 * Partial, so a key without a site reads as undefined, which siteOf turns into an error.
 */
const members: Partial<Record<PageKey, Member>> = {
  bookloft: { render: renderBookloft, attach: attachBookloftEvents, pages: bookloftPages },
  playmoor: { render: renderPlaymoor, attach: attachPlaymoorEvents, pages: playmoorPages },
  echomoss: { render: renderEchomoss, attach: attachEchomossEvents, pages: echomossPages },
  hoopcomet: { render: renderHoopcomet, attach: attachHoopcometEvents },
  y2k: { render: renderY2K, attach: attachY2KEvents },
  tunebarrel: { render: () => renderTunebarrel(), attach: attachTunebarrelEvents },
  pingle: { render: (_engine, address) => renderPinglePortal(address), attach: attachPinglePortalEvents },
  lookwell: {
    // The Lookwell functions take no engine, so these wrappers drop it to fit the table.
    render: (_engine, address) => renderLookwell(address),
    attach: (_engine, shownIn, container) => attachLookwellEvents(shownIn, container),
    title: lookwellTitle,
  },
};

/** One of the eight, as the browser wants its sites. */
export function siteOf(key: string): Site {
  const member = members[key as PageKey];
  if (!member) throw new Error(`The ring has no site ${key}`);
  const baseUrl = siteAddress(key as PageKey);
  /** A page that can be found by itself has a name of its own. */
  const titleOf = (address: string) =>
    member.pages?.(retroSites).find(({ path }) => siteAddress(key as PageKey, path) === address)?.title;
  const site: Site = {
    baseUrl,
    renderSite: (address) => member.render(retroSites, address),
    attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour) {
      const shown: Shown = { window: shownIn, container, browser };
      // site refers to itself here, which works because attachEvents can be called only once the
      // object exists.
      member.attach(retroSites, shownIn, container, () => showAgain(site, shown, baseUrl));
    },
    // The site's own title function wins, then the page whose full address matches, then the
    // registry's title, and last an empty string.
    getPageTitle: (address) => member.title?.(address) ?? titleOf(address) ?? findSite(key)?.title ?? '',
    pagesToSearch: () => member.pages?.(retroSites) ?? [],
  };
  return site;
}

declare global {
  interface Window {
    retroSites?: RetroSitesEngine;
  }
}
window.retroSites = retroSites;
