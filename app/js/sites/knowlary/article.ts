export type WikiLanguage = 'ru' | 'en';

export interface Section {
  title: string;
  /** Wiki markup. */
  content: string;
}

export interface Content {
  title: string;
  /** Wiki markup. */
  lead: string;
  sections: readonly Section[];
  /** What `{{ref|1}}` and its like point to. */
  references?: readonly string[];
}

export interface Comment {
  author: string;
  subject: string;
  message: string;
  date: string;
}

export interface Article {
  category: string;
  ru?: Content;
  en?: Content;
  /** Other ids under which it is found. */
  aliases?: readonly string[];
  /** What was said on its talk page before the visitor came. */
  talk?: readonly Comment[];
}

export const categories: Record<string, readonly [russian: string, english: string]> = {
  os: ['Операционные системы', 'Operating systems'],
  hardware: ['Железо', 'Hardware'],
  software: ['Программы', 'Software'],
  internet: ['Интернет', 'The Internet'],
  games: ['Игры', 'Games'],
  culture: ['Культура', 'Culture'],
  project: ['О проекте', 'The project'],
};

export const portals: Record<string, readonly [russian: string, english: string, categories: readonly string[]]> = {
  'portal:computers': ['Портал: Компьютеры', 'Portal: Computers', ['os', 'hardware', 'software']],
  'portal:net': ['Портал: Сеть', 'Portal: The Net', ['internet', 'project']],
  'portal:leisure': ['Портал: Досуг', 'Portal: Leisure', ['games', 'culture']],
};
