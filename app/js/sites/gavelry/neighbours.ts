import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Не продаётся</h2>
<p>Лот первый: ${elsewhere('solderhall', 'мастерская железа')}. Туда несут купленное у нас и спрашивают, что это. Отвечают вежливо и с цифрами. Раз.</p>
<p>Лот второй: ${elsewhere('romstead', 'Romstead')}. Картриджи отдают даром, без ставок, без молотка. Смотреть на это мне тяжело, но я смотрю. Два.</p>
<p>Лот третий: ${elsewhere('pinnet', 'общество друзей скрепки')}. Каждый раунд выкупают у нас одну и ту же скрепку. Спросил зачем. Ответили: «Домой». Три.</p>`;
