import { escape } from '#lib/escape.ts';
import { linkedText } from '#lib/linked-text.ts';

const pattern = /\b(?:https?:\/\/|www\.)[^\s<>"»]*[^\s<>"».,;:!?)]|(?<![\w.+-])[\w.+-]+@[\w-]+(?:\.[\w-]+)+/gi;

/** Markup of a letter's text: web and mail addresses are links, everything else stays text. */
export const withLinks = (text: string): string =>
  linkedText(text, pattern, (found) => {
    const isMail = !/^(https?:|www\.)/i.test(found);
    return `<a class="postvane-link" role="link" tabindex="0" data-${isMail ? 'mail' : 'url'}="${escape(found)}">${escape(found)}</a>`;
  });

/** What a press on such a link opens, by the pointer or by Enter. */
export function serveLinks(text: HTMLElement, write: (address: string) => void): void {
  text.addEventListener('click', (event) => followLink(event, write));
  text.addEventListener('keydown', (event) => {
    if (event.key === 'Enter') followLink(event, write);
  });
}

function followLink(event: Event, write: (address: string) => void): void {
  const link = (event.target as Element).closest<HTMLElement>('.postvane-link');
  if (!link) return;
  event.preventDefault();
  const { mail, url } = link.dataset;
  if (mail) write(mail);
  else if (url) window.appVoyant?.open?.(/^https?:/i.test(url) ? url : `http://${url}`);
}
