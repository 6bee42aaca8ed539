/*
 * Holds one humorous student essay in two languages as ready markup for the word processor. The
 * style constants are pasted into opening tags of both texts, so a change to one of them alters
 * both versions alike. `essay()` picks the text when it is called, Russian first and English
 * second in the pair, and strips all line breaks, which leaves no stray text nodes between the
 * blocks.
 */
import { inLanguage } from '#shell/texts.ts';

/**
 * A whole attribute, not just a value: it goes inside a tag after the name, and a tag that has it
 * cannot take a second `style`.
 */
const centre = 'style="text-align: center;"';
/**
 * Headings are sized runs inside ordinary paragraphs. Browsers compute 24pt as 32px, and
 * `Page.look` turns that back into 32 * 0.75 = 24.
 */
const title = 'style="font-size: 24pt;"';
const chapter = 'style="font-size: 14pt;"';
/**
 * The font names need quotes inside an attribute that is itself in double quotes, hence `&quot;`;
 * a bare quote would end the attribute early.
 */
const redPen =
  'style="font-family: &quot;Comic Sans MS&quot;, &quot;Comic Neue&quot;, cursive; color: rgb(255, 0, 0);"';

/**
 * Each paragraph must stay on one line. Line breaks are removed and not replaced by spaces, so a
 * wrapped sentence would have two words run together. The `<br>` gives an empty paragraph its
 * height.
 */
const russian = `
<p ${centre}><b>МОСКОВСКИЙ ИНСТИТУТ ТОЧНОЙ АВТОМАТИКИ</b></p>
<p ${centre}>Кафедра истории (комн. 214, стучать громко)</p>
<p><br></p>
<p ${centre}><span ${title}><b>Падение Рима</b></span></p>
<p ${centre}><i>взгляд очевидца</i></p>
<p><br></p>
<p style="text-align: right;">Выполнил: студент гр. А-2-04 Иванов А. С.<br>Проверила: доц. Каменева Т. Б.</p>
<p><br></p>
<p><span ${chapter}><b>Введение</b></span></p>
<p>Рим падал долго: с пятого века и до вчерашнего вечера. В настоящей работе автор опирается на личный опыт. За октябрь он терял Рим одиннадцать раз, из них дважды на лёгком уровне.</p>
<p><br></p>
<p><span ${chapter}><b>1. Причины</b></span></p>
<ul>
<li><b>Варвары.</b> Приходят, когда всё золото вложено в акведук.</li>
<li><b>Акведук.</b> Очень красивый.</li>
<li><b>Сенат.</b> Голосует против всего, включая оборону Рима.</li>
<li><b>Младшая сестра.</b> Просила пустить за компьютер «на минуточку». Этот период в летописях называют Тёмными веками.</li>
</ul>
<p><br></p>
<p><span ${chapter}><b>2. Ход событий</b></span></p>
<p>В 410 году Рим взяли готы. В 476 году последний император сдал дела и уехал на дачу. Население заметило не сразу: хлеб подорожал ещё раньше.</p>
<p><br></p>
<p><span ${chapter}><b>3. Можно ли было спасти империю?</b></span></p>
<p>Да. Надо было сохраниться в 375 году.</p>
<p><br></p>
<p><span ${chapter}><b>Выводы</b></span></p>
<p>История учит сохраняться почаще. Автор усвоил этот урок, набирая настоящий реферат в третий раз.</p>
<p><br></p>
<p><span ${redPen}>Алексей! Про дачу нет источника. Про «сохраняться» согласна. Четыре. Т. К.</span></p>`;

/**
 * Follows the Russian text block by block, though some jokes differ. `&nbsp;` keeps the wider gap
 * after the mark, since plain spaces in a row collapse into one.
 */
const english = `
<p ${centre}><b>MOSCOW INSTITUTE OF PRECISE AUTOMATION</b></p>
<p ${centre}>Department of History (room 214, knock loudly)</p>
<p><br></p>
<p ${centre}><span ${title}><b>The Fall of Rome</b></span></p>
<p ${centre}><i>as seen by an eyewitness</i></p>
<p><br></p>
<p style="text-align: right;">By: A. Ivanov, student, group A-2-04<br>Marked by: T. Kameneva, lecturer</p>
<p><br></p>
<p><span ${chapter}><b>Introduction</b></span></p>
<p>Rome took its time to fall: from the fifth century until last night. The author relies on personal experience. In October alone he lost Rome eleven times, twice of these on the easy level.</p>
<p><br></p>
<p><span ${chapter}><b>1. Causes</b></span></p>
<ul>
<li><b>Barbarians.</b> They come when all the gold has gone into the aqueduct.</li>
<li><b>The aqueduct.</b> Very beautiful.</li>
<li><b>The senate.</b> Votes against everything, the defense of Rome included.</li>
<li><b>A younger sister.</b> Asked for the computer "just for a minute". The chronicles call this period the Dark Ages.</li>
</ul>
<p><br></p>
<p><span ${chapter}><b>2. Events</b></span></p>
<p>In 410 Rome was taken by the Goths. In 476 the last emperor handed in his keys and left for his country cottage. The people did not notice at once: bread had gone up before that.</p>
<p><br></p>
<p><span ${chapter}><b>3. Could the empire have been saved?</b></span></p>
<p>Yes. In 375, to be exact. Then one could have loaded it again.</p>
<p><br></p>
<p><span ${chapter}><b>Conclusions</b></span></p>
<p>History teaches us to save more often. The author has learned this lesson while typing the present essay for the third time.</p>
<p><br></p>
<p><span ${redPen}>Alexey! No source for the cottage. Agreed about saving. B. &nbsp;T. K.</span></p>`;

/** The document that a new machine has in its word processor. */
export const essay = (): string => inLanguage([russian, english]).replaceAll('\n', '');
