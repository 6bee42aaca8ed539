import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h3>Сноски к чужим страницам</h3>
<p>¹ ${elsewhere('vestrand', 'Vestrand')}, ежедневная газета, корректор которой, как рассказывают, не спит; сведения верны: по ночам мы с ним переписываемся о тире, и ни один пока не уступил.</p>
<p>² ${elsewhere('bookloft', 'Bookloft')}, библиотека на чердаке, где проза лежит простым текстом, без курсива и полей, и, против ожидания, не обижается.</p>
<p>³ ${elsewhere('burrowtown', 'Арсений Подоконников', '/library/arseny-stihi')}, поэт, приславший нам за осень сорок стихотворений; сорок первое, о батарее, мы, по совести, должны были напечатать.</p>
<p align="right"><i>Эмма Оттовна</i></p>`;
