/*
 * Makes the pages that the browser shows in place of a site: one for a lost connection, one for an
 * address that leads nowhere. Each has a function that returns the markup and another that binds
 * its controls, which can work only once that markup is in the container.
 */
import { escape } from '#lib/escape.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { pageLife } from '#shell/sites/showing.ts';
import { i18n, t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import type { AppVoyant } from './browser.ts';
import { aboutInEnglish } from './english-sites.ts';
import { similarSites } from './similar-sites.ts';

/**
 * Puts markup into a translated sentence. The text is fetched with a NUL character as its argument
 * and escaped whole, and only then does the part replace the NUL; escaping afterwards would spoil
 * the tags in the part.
 */
const named = (key: string, part: string) => escape(t(key, '\u0000')).replace('\u0000', part);
/**
 * Escapes the title only; the other two arguments must be finished markup.
 */
const trouble = (title: string, text: string, rest: string) =>
  `<div class="voyant-trouble"><h1>${escape(title)}</h1><p>${text}</p><hr>${rest}</div>`;

export function offlinePage(address: string): string {
  return trouble(
    t('voyant.offline'),
    named('voyant.offlineText', `<b>${escape(address)}</b>`),
    `<p>${escape(t('voyant.offlineHint'))}</p><p>` +
      `<button type="button" class="voyant-btn-offline-connect is-default">${escape(t('voyant.connect'))}</button> ` +
      `<button type="button" class="voyant-btn-offline-stay">${escape(t('voyant.stayOffline'))}</button></p>`,
  );
}

/** Binds the two buttons of the offline page; the page wanted comes as soon as there is a connection. */
export function attachOfflineEvents(
  browser: AppVoyant,
  shownIn: WindowRecord,
  container: HTMLElement,
  address: string,
): void {
  const { appDialUp, soundSys } = window;
  container.querySelector('.voyant-btn-offline-connect')?.addEventListener('click', () => {
    soundSys?.playClick();
    appDialUp?.open?.();
  });
  // Staying offline changes nothing on the page, which goes on waiting for the connection.
  container.querySelector('.voyant-btn-offline-stay')?.addEventListener('click', () => soundSys?.playClick());
  const { signal } = pageLife(container);
  // Anything but false counts as connected, an unset value too.
  const showWanted = () => window.isOnline !== false && browser.renderPage(shownIn, address);
  // The signal belongs to the page in the container, so the listener does not have to be removed
  // by hand.
  window.addEventListener('connectivity-changed', showWanted, { signal });
}

export function unreachablePage(address: string): string {
  const host = /^(?:https?:\/\/)?([^/?#]*)/i.exec(address)?.[1] ?? address;
  const link = (to: string, label: string) => `<a data-url="${to}">${escape(t(label))}</a>`;
  const meant = similarSites(host).map(({ key, title }) => {
    const to = siteAddress(key, '/');
    // The description stands in brackets inside a sentence, so the English one loses its final
    // full stop.
    return named(
      'voyant.tryMeant',
      `<a data-url="${to}">${escape(to)}</a> (${escape(i18n.getLanguage() === 'ru' ? title : aboutInEnglish(key).replace(/\.$/, ''))})`,
    );
  });
  // Likely sites come first, before the general advice.
  const hints = [
    ...meant,
    escape(t('voyant.tryAddress')),
    named('voyant.tryHome', link(siteAddress('voyant', '/'), 'voyant.tryHomeLink')),
    named('voyant.trySearch', link(siteAddress('lookwell', '/'), 'voyant.trySearchLink')),
    `${escape(t('voyant.tryReal'))} <a class="voyant-open-real" href="#">${escape(t('voyant.openReal'))}</a>`,
  ];
  return trouble(
    t('voyant.unreachable'),
    named('voyant.unreachableText', `<b>${escape(host)}</b>`),
    `<p>${escape(t('voyant.tryThis'))}</p><ul>${hints.map((hint) => `<li>${hint}</li>`).join('')}</ul>`,
  );
}

export function attachUnreachableEvents(container: HTMLElement, address: string): void {
  container.querySelector('.voyant-open-real')?.addEventListener('click', (event) => {
    // Otherwise the "#" in the link would change the fragment of the surrounding document.
    event.preventDefault();
    window.appSkyglass?.open?.(address);
  });
}
