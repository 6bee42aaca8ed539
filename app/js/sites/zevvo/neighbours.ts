import { elsewhere } from '#kits/sites/elsewhere.ts';
import { say } from './wording.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = (): string => `<p>${elsewhere('poligon', say('Полигон', 'Poligon'))}: ${say(
  'клипы, которые рисует ваш компьютер. Грузить нечего.',
  'music clips drawn by your own computer. Nothing to download.',
)}</p>
<p>${elsewhere('reelvault', 'Reelvault')}: ${say(
  'семь роликов, и каждый досмотрен до конца.',
  'seven videos, each of them watched to the end.',
)}</p>
<p>${elsewhere('tunepost', 'Tunepost')}: ${say('чья песня играла в видео, знают там.', 'they know whose song that was.')}</p>`;
