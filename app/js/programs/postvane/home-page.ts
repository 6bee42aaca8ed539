/*
 * Builds the start page of the mail client: a greeting, the number of unread letters, four large
 * buttons and a tip. The counts are read once, so the page has to be built again to show new ones.
 */
import { make, picture } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { openBook } from './address-book.ts';
import type { AppPostvane } from './postvane.ts';
import type { Folder } from './types.ts';

/**
 * Must agree with the texts `postvane.tip0` to `postvane.tip4`: the day of the month modulo 5
 * picks one, so the 14th shows tip 4 and the 15th tip 0.
 */
const tips = 5;

/** What the client shows at the top of its tree: what is new, and the ways to everything. */
export function homePage(app: AppPostvane, go: (folder: Folder) => void): HTMLElement {
  const unread = app.unreadIn('inbox');
  const news = make('p');
  if (unread > 0) news.innerHTML = t('postvane.homeUnread', unread);
  else news.textContent = t('postvane.homeNone');
  const way = (icon: string, label: string, act: () => unknown) => {
    const button = make('button', 'postvane-way', picture(icon, 32), make('span', '', label));
    button.type = 'button';
    button.addEventListener('click', act);
    return button;
  };
  const drafts = app.mailsIn('drafts').length;
  const ways = make(
    'div',
    'postvane-ways',
    way('tool-receive', t('postvane.homeRead'), () => go('inbox')),
    way('tool-mail-new', t('postvane.homeWrite'), () => app.compose()),
    way('tool-addresses', t('postvane.homeBook'), () => openBook(app)),
    way('tool-new', t('postvane.homeDrafts', drafts), () => go('drafts')),
  );
  const tip = make(
    'div',
    'postvane-tip',
    make('b', '', t('postvane.tip')),
    t(`postvane.tip${new Date().getDate() % tips}`),
  );
  const name = app.data?.me.from.split(' <')[0] ?? '';
  const head = make('h1', '', t('postvane.homeHello', name));
  return make('div', 'postvane-welcome', head, news, ways, tip);
}
