import type { ArticleComment, ArticleText, GameArticle } from '#kits/games/desktop/told.ts';
import type { TextPair } from '#shell/texts.ts';

export type WikiLanguage = 'ru' | 'en';

export type Content = ArticleText;
export type Comment = ArticleComment;

export function commentIn(language: WikiLanguage, comment: Comment): Comment {
  if (language === 'ru' || !comment.english) return comment;
  const [author, subject, message] = comment.english;
  return { author, subject, message, date: comment.date };
}

export interface Article {
  category: string;
  ru?: Content;
  en?: Content;
  /** Other ids under which it is found. */
  aliases?: readonly string[];
  /** What was said on its talk page before the visitor came. */
  talk?: readonly Comment[];
  /** The icon beside its text, and what stands under it; most stand in `figures.ts`. */
  figure?: readonly [icon: string, ...TextPair];
  /** Where one reads on; most stand in `outside.ts`. */
  outside?: GameArticle['outside'];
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
