/*
 * Recognises our own pages among real addresses, scrolls within them, and holds what is said on
 * each kind of page. The key from identifySkyglassPageKey selects an entry of skyglassReactions;
 * undefined has its counterpart in the entry other.
 */
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import { siteHosts } from '#shell/sites/hosts.ts';

type SkyglassPage = 'pellory' | 'pellory-download';

/** Which page of our own a real address is; none for everybody else's. */
export function identifySkyglassPageKey(address: string): SkyglassPage | undefined {
  const page = address.trim().toLowerCase();
  // The address has been lower-cased, so the host in siteHosts must be lower-case to match.
  const at = page.indexOf(`${siteHosts.pellory}/pellory`);
  if (!page || page.startsWith('about:') || at < 0) return undefined;
  const rest = page.slice(at + `${siteHosts.pellory}/pellory`.length);
  // Download is tested first, since its addresses would pass the looser test below too. For
  // /pellory/index.html#download the rest is /index.html#download, which matches.
  if (/^\/orvane\.zip|^\/?(index\.html)?(#download|\?[^#]*download)/.test(rest)) return 'pellory-download';
  // The name must end here: /pellorys leaves an s and is not ours.
  return /^([/?#]|$)/.test(rest) ? 'pellory' : undefined;
}

/** Brings the first heading or link with this word into view. */
export function scrollSkyglassSection(word: string): boolean {
  try {
    const page = window.appSkyglass?.frame?.contentDocument;
    const wanted = word.toLowerCase();
    const found = [...(page?.querySelectorAll('h1, h2, h3, b, a') ?? [])].find((element) =>
      element.textContent?.toLowerCase().includes(wanted),
    );
    found?.scrollIntoView({ behavior: 'smooth', block: 'start' });
    return found !== undefined;
  } catch {
    return false; // The page belongs to somebody else.
  }
}

export const skyglassReactions: Readonly<Record<SkyglassPage | 'other', Reaction>> = {
  pellory: {
    mood: '🏠',
    text: 'Стойте. Это же страница про нас! Про этот самый рабочий стол. Мы внутри того, на что смотрим. Мне надо моргнуть.',
    actions: [
      {
        text: '• Показать, где загрузка',
        // The English word is tried when no heading or link has the Russian one.
        action: () => scrollSkyglassSection('загруз') || scrollSkyglassSection('download'),
      },
      { text: '• Моргайте' },
    ],
  },
  'pellory-download': {
    mood: '📦',
    text: 'Здесь раздают нас целиком, одним файлом. Если скачаете, будет второй такой стол. И второй я. Мы подружимся.',
  },
  other: {
    mood: '🌐',
    text: 'Настоящий Интернет! Я представлял его тише. Если страница выглядит на 1998 год, это я попросил её переодеться.',
  },
};
