import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Куда Pufka ходит в обед</h2>
<p>${elsewhere('critterfold', 'Critterfold')}. Посчитала себе корм, как хомяку. Двенадцать граммов. Хомяку хватает, ей нет.</p>
<p>${elsewhere('quipstack', 'Quipstack')}. Анекдоты. Tobrik смеётся через час, зато долго.</p>
<p>${elsewhere('pixelpaw', 'Pixelpaw')}. Слова английские, лапы понятные.</p>`;
