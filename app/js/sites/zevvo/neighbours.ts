import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<p>${elsewhere('poligon', 'Полигон')}: клипы, которые рисует ваш компьютер. Грузить нечего.</p>
<p>${elsewhere('reelvault', 'Reelvault')}: семь роликов, и каждый досмотрен до конца.</p>
<p>${elsewhere('tunepost', 'Tunepost')}: чья песня играла в видео, знают там.</p>`;
