const empty = /<(font|b|i|u|tt|strike|sup|sub)(?: [^>]*)?>(\s*)<\/\1>/g;
const emptyBox = /<(div|p)(?: align="[a-z]+")?>\s*<\/\1>/g;

function tidySection(markup: string): string {
  let text = markup;
  for (let before = ''; before !== text; ) {
    before = text;
    text = text.replace(empty, '$2').replace(emptyBox, '');
  }
  return text.replace(/[ \t]+/g, ' ').replace(/ ?\n\s*/g, '\n');
}

/** Takes out of transcoded markup what shows nothing; preformatted text stays as it is. */
export const tidy = (html: string): string =>
  html
    .split(/(<pre>.*?<\/pre>)/s)
    .map((section, index) => (index % 2 ? section : tidySection(section)))
    .join('');
