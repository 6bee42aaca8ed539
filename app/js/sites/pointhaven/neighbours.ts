import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>С причала видно</h2><ul>
<li><b>Осмотреть</b> ${elsewhere('flickcellar', 'Flickcellar')}. Подвал. В подвале вспоминают фильм по описанию пальто.</li>
<li><b>Взять</b> ${elsewhere('bookloft', 'книгу с чердака')}. Взято. Карман стал тяжелее, вечер длиннее.</li>
<li><b>Поговорить с</b> ${elsewhere('lanternroom', 'фонарём')}. Отвечают шесть комнат сразу.</li>
<li><b>Открыть</b> ${elsewhere('veilcase', 'архив Veilcase')}. Заперто. Нужно слово.</li>
<li><b>Использовать</b> ${elsewhere('hintcrypt', 'чужие подсказки')}. Не получится: Нина Аркадьевна смотрит.</li></ul>`;
