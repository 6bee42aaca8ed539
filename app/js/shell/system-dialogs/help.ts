/*
 * Shows the help window: a toolbar, three tabs for finding a topic, and the page itself. Whatever
 * picks a topic, be it the contents, index, search, a link in the page or an outside call, goes
 * through `visit`, which records it for Back and Forward and then shows it. The viewer is built
 * for one language and rebuilt on the topic in view when the language changes.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { announce } from '../controls/announce.ts';
import { createTabs } from '../controls/create-tabs.ts';
import { createToolbar } from '../controls/create-toolbar.ts';
import { pushButton } from '../controls/form.ts';
import { make, picture } from '../controls/make.ts';
import { addIcons } from '../icons.ts';
import { i18n, inLanguage, t } from '../texts.ts';
import { focusFirst } from '../windows/focus.ts';
import { winManager } from '../windows.ts';
import { books } from './help/books.ts';
import { bookIcons } from './help/icons.ts';
import { findTopics, indexOf, type Topic } from './help/search.ts';
import './help/help.css';
import './texts.ts';

addIcons(bookIcons);
const id = 'app_help';
const startPage = 'welcome';

interface Book {
  title: string;
  topics: Topic[];
}

/**
 * Made anew for every viewer, because it fixes each text in the language of the moment.
 */
const booksNow = (): Book[] =>
  books.map(({ title, topics }) => ({
    title: inLanguage(title),
    topics: topics.map((topic) => ({
      id: topic.id,
      programs: topic.programs,
      title: inLanguage(topic.title),
      keywords: inLanguage(topic.keywords).split(', '),
      content: inLanguage(topic.content),
    })),
  }));

/**
 * The `visit` of the viewer built last, through which a later call reaches a window that is
 * already open.
 */
let showTopic: ((topic: string) => void) | undefined;

/** `topic` is the id of a topic, or of the program that it is about. */
export function openHelp(topic?: string): void {
  // An empty body means that the window is new and must be filled. Otherwise it is already showing
  // help, and a call without a topic leaves its page alone.
  const help = winManager.createWindow({ id, title: t('help.title'), icon: 'help', width: 620, height: 430 });
  if (!help.body.firstChild) {
    let page = new Lifetime();
    // Ends what belonged to the previous viewer before building the next. The history of visited
    // pages starts over with it.
    const fill = (shown: string) => {
      page.end();
      page = help.life.child();
      winManager.setTitle(id, t('help.title'));
      help.body.replaceChildren();
      buildViewer(help.body, shown, page);
    };
    // The topic is read from the old page before `fill` empties the body.
    const inNewLanguage = () => fill(help.body.querySelector<HTMLElement>('.help-topic')?.dataset.topic ?? startPage);
    i18n.addListener(inNewLanguage);
    // The listener list outlives the window; left in it, this one would go on refilling a closed
    // window.
    help.life.onEnd(() => i18n.listeners.splice(i18n.listeners.indexOf(inNewLanguage), 1));
    fill(topic ?? startPage);
    focusFirst(help.element);
  } else if (topic) {
    showTopic?.(topic);
  }
}

function buildViewer(body: HTMLElement, first: string, life: Lifetime): void {
  const shelf = booksNow();
  const topics = shelf.flatMap((book) => book.topics);
  const visited: string[] = [];
  let at = -1;

  const article = make('article', 'help-topic');
  article.tabIndex = 0;
  const contents = createContents(shelf, (topic) => visit(topic.id));

  const show = (wanted: string) => {
    // A topic's own id wins over a program that it covers, and an unknown name falls back to the
    // first topic.
    const topic =
      topics.find(({ id }) => id === wanted) ?? topics.find(({ programs }) => programs?.includes(wanted)) ?? topics[0]!;
    article.dataset.topic = topic.id;
    article.innerHTML = `<h1>${topic.title}</h1>${topic.content}`;
    // An anchor without an address is neither reached by Tab nor announced as a link, so both are
    // set here.
    for (const link of article.querySelectorAll('a')) Object.assign(link, { tabIndex: 0, role: 'link' });
    article.scrollTop = 0;
    contents.choose(topic.id);
    toolbar.refresh();
  };
  const visit = (wanted: string) => {
    // A new page cuts off whatever lay ahead: with a, b, c visited and `at` on a, visiting d
    // leaves a, d. Asking again for the current entry adds nothing.
    if (visited[at] !== wanted) visited.splice(++at, visited.length, wanted);
    show(wanted);
  };
  // Moves without recording, so the pages ahead survive. The bounds are kept by the buttons, which
  // are disabled at either end.
  const go = (steps: number) => {
    at += steps;
    show(visited[at] ?? startPage);
  };

  const toolbar = createToolbar(
    {
      buttons: [
        {
          icon: 'tool-folders',
          label: t('help.contents'),
          pressed: () => !body.classList.contains('is-narrow'),
          action: () => {
            body.classList.toggle('is-narrow');
            toolbar.refresh();
          },
        },
        { separator: true },
        { icon: 'tool-back', label: t('help.back'), disabled: () => at <= 0, action: () => go(-1) },
        {
          icon: 'tool-forward',
          label: t('help.forward'),
          disabled: () => at >= visited.length - 1,
          action: () => go(1),
        },
        { icon: 'tool-home', label: t('help.home'), action: () => visit(startPage) },
      ],
    },
    life,
  );
  // The contents are passed ready made because `show` marks the current topic in them from the
  // first page on; the other two are passed as builders.
  const tabs = createTabs(
    {
      tabs: [
        { label: t('help.contents'), content: contents.element },
        { label: t('help.index'), content: () => createIndex(topics, (topic) => visit(topic.id)) },
        { label: t('help.search'), content: () => createSearch(topics, (topic) => visit(topic.id)) },
      ],
    },
    life,
  );
  article.addEventListener('click', (event) => {
    const link = (event.target as Element).closest('a');
    if (!link) return;
    event.preventDefault();
    if (link.dataset.topic) {
      visit(link.dataset.topic);
      article.focus(); // The link is gone.
    }
    if (link.dataset.run) window.appDialogs.executeRunCommand(link.dataset.run);
  });
  article.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLAnchorElement)) return;
    event.preventDefault(); // Or the same Enter would press a button of what it opens.
    // Ends up in the click listener above, so keyboard and mouse follow a link in the same way.
    event.target.click();
  });

  body.classList.add('help-body');
  body.append(toolbar.element, make('div', 'help-panes', tabs.element, make('div', 'help-page sunken', article)));
  showTopic = visit;
  // Comes last, since showing a page refreshes the toolbar, which must exist by then.
  visit(first);
}

/** A list in which one line is chosen, by a press or by the arrows. */
function createLines(onChoose: (line: HTMLElement) => void): HTMLElement {
  const list = make('div', 'help-lines sunken');
  list.tabIndex = 0;
  list.role = 'tree';
  // Nothing to choose is normal here: a press beside the lines, or an arrow past either end.
  const choose = (line: HTMLElement | undefined | null) => {
    if (!line) return;
    list.querySelector('.is-chosen')?.classList.remove('is-chosen');
    line.classList.add('is-chosen');
    announce(list, line);
    line.scrollIntoView({ block: 'nearest' });
    onChoose(line);
  };
  list.addEventListener('click', ({ target }) => choose((target as Element).closest<HTMLElement>('.help-line')));
  list.addEventListener('keydown', (event) => {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key];
    // A line that is not displayed has no offsetParent, so the arrows skip shut books and filtered
    // entries.
    const lines = [...list.querySelectorAll<HTMLElement>('.help-line')].filter((line) => line.offsetParent);
    const now = lines.findIndex((line) => line.classList.contains('is-chosen'));
    const book = lines[now]?.parentElement;
    if (step) choose(lines[now + step]);
    else if (['ArrowLeft', 'ArrowRight', 'Enter'].includes(event.key) && lines[now]?.matches('.help-book-title')) {
      // Enter passes undefined and so toggles the book; Right always opens it and Left always
      // shuts it.
      book?.classList.toggle('is-open', event.key === 'Enter' ? undefined : event.key === 'ArrowRight');
    } else return;
    event.preventDefault();
  });
  return list;
}

function lineFor(className: string, ...content: HTMLElement[]): HTMLElement {
  const line = make('div', `help-line ${className}`.trim(), ...content);
  line.role = 'treeitem';
  return line;
}

function createContents(shelf: readonly Book[], onChoose: (topic: Topic) => void) {
  const topicOf = new Map<HTMLElement, Topic>();
  // Tells a press from the arrows: both choose a book's heading, but only a press opens or shuts
  // the book.
  let isPressed = false;
  const list = createLines((line) => {
    const topic = topicOf.get(line);
    if (topic) onChoose(topic);
    else if (isPressed) line.parentElement?.classList.toggle('is-open');
  });
  // Capture sets the flag before the click listener in `createLines` runs; the next listener,
  // added after that one, clears it again.
  list.addEventListener('click', () => (isPressed = true), { capture: true });
  list.addEventListener('click', () => (isPressed = false));
  for (const { title, topics } of shelf) {
    const heading = lineFor(
      'help-book-title',
      make('span', 'when-shut', picture('help-book')),
      make('span', 'when-open', picture('help-book-open')),
      make('span', 'help-text', title),
    );
    const lines = topics.map((topic) => {
      const line = lineFor('help-item', picture('help-page'), make('span', 'help-text', topic.title));
      topicOf.set(line, topic);
      return line;
    });
    list.append(make('div', 'help-book', heading, ...lines));
  }
  // Only marks the line and opens its book. It does not call `onChoose`, which would lead back
  // into `visit`.
  const choose = (id: string) => {
    for (const [line, topic] of topicOf) {
      line.classList.toggle('is-chosen', topic.id === id);
      if (topic.id !== id) continue;
      line.parentElement?.classList.add('is-open');
      announce(list, line);
    }
    // Headings are not in `topicOf`, so the loop above does not reach them.
    for (const heading of list.querySelectorAll('.help-book-title')) heading.classList.remove('is-chosen');
  };
  return { element: make('div', 'help-tab', list), choose };
}

function createIndex(topics: readonly Topic[], onChoose: (topic: Topic) => void): HTMLElement {
  const entries = indexOf(topics);
  const lines: HTMLElement[] = entries.map(({ term }) => lineFor('', make('span', 'help-text', term)));
  // Lines and entries share their positions. Filtering hides lines without removing them, so the
  // positions hold.
  const list = createLines((line) => onChoose(entries[lines.indexOf(line)]!.topic));
  list.append(...lines);
  const field = make('input', 'field');
  field.addEventListener('input', () => {
    const typed = field.value.trim().toLowerCase();
    let first: HTMLElement | undefined;
    lines.forEach((line, index) => {
      // An empty field matches every term, which brings the whole index back with nothing chosen.
      line.hidden = !entries[index]!.term.toLowerCase().includes(typed);
      line.classList.remove('is-chosen');
      if (!line.hidden) first ??= line;
    });
    // Marks the first match without opening it; Enter in the field then presses it.
    if (typed) first?.classList.add('is-chosen');
  });
  field.addEventListener('keydown', ({ key }) => {
    if (key === 'Enter') list.querySelector<HTMLElement>('.is-chosen')?.click();
  });
  return make('div', 'help-tab', make('label', '', t('help.type')), field, list);
}

function createSearch(topics: readonly Topic[], onChoose: (topic: Topic) => void): HTMLElement {
  let found: Topic[] = [];
  const list = createLines((line) => {
    // The children stand in the order of `found`, and `search` replaces both together.
    const topic = found[[...list.children].indexOf(line)];
    if (topic) onChoose(topic);
  });
  const field = make('input', 'field');
  const search = () => {
    found = findTopics(topics, field.value);
    const lines = found.map(({ title }) => lineFor('', picture('help-page'), make('span', 'help-text', title)));
    // A blank query shows an empty list, not the message that nothing was found.
    const isEmpty = field.value.trim() !== '' && found.length === 0;
    list.replaceChildren(...lines, ...(isEmpty ? [make('div', 'help-none', t('help.none'))] : []));
  };
  const button = pushButton(t('help.list'), search);
  field.addEventListener('keydown', ({ key }) => {
    if (key === 'Enter') search();
  });
  return make('div', 'help-tab', make('label', '', t('help.searchFor')), field, button, list);
}
