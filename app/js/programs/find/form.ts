import type { Lifetime } from '#lib/lifetime.ts';
import { createTabs } from '#shell/controls/create-tabs.ts';
import type { FilePath } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { createDatePage } from './date-page.ts';
import type { AppFind } from './find.ts';
import { createKindPage } from './kind-page.ts';
import { createNamePage } from './name-page.ts';
import type { Conditions } from './search.ts';

export interface Form {
  element: HTMLElement;
  /** Nothing while a field holds something that is no date: it then has the focus. */
  read(): (Conditions & { named: string; folder: FilePath; deep: boolean }) | undefined;
  clear(): void;
  focus(): void;
  /** Looks in this folder, which need not be on the list yet. */
  lookIn(folder: FilePath): void;
}

/** What to look for, on three pages. */
export function createForm(app: AppFind, life: Lifetime): Form {
  const name = createNamePage(app, life);
  const date = createDatePage(life);
  const kind = createKindPage(life);
  const tabs = createTabs(
    {
      tabs: [
        { label: () => t('find.tabName'), content: name.content },
        { label: () => t('find.tabDate'), content: date.content },
        { label: () => t('find.tabMore'), content: kind.content },
      ],
    },
    life,
  );
  const clear = () => {
    for (const page of [name, date, kind]) page.clear();
  };
  clear();
  return {
    element: tabs.element,
    clear,
    lookIn: name.lookIn,
    focus: name.focus,
    read() {
      const dates = date.read();
      if ('wrong' in dates) {
        tabs.choose(1);
        dates.wrong.select();
        return undefined;
      }
      return { ...name.read(), ...dates, ...kind.read(), matchCase: app.matchCase };
    },
  };
}
