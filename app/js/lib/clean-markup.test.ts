import { expect, test } from 'vitest';
import { cleanMarkup } from './clean-markup.ts';

test.each([
  ['<p>a <b>bold</b> run</p>', '<p>a <b>bold</b> run</p>'],
  ['<p style="text-align:center">x</p>', '<p style="text-align: center;">x</p>'],
  ['<span style="font-size:72pt;position:fixed;top:0">x</span>', '<span style="font-size: 72pt;">x</span>'],
  ['a < b && c', 'a &lt; b &amp;&amp; c'],
  // Scripts, in all the places where they hide.
  ['a<script>alert(1)</script>b', 'ab'],
  ['<SCRIPT SRC=//evil></SCRIPT><p>b', '<p>b</p>'],
  ['<scr<script>x</script>ipt>alert(1)</script>', 'xipt&gt;alert(1)'],
  ['<img src=x onerror=alert(1)>', '<img>'],
  ['<b onclick="alert(1)" id="desktop" class="x">x</b>', '<b>x</b>'],
  ['<a href="javascript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href=" java\nscript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="&#106;avascript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="data:text/html,<script>alert(1)</script>">x</a>', '<a>x</a>'],
  ['<img src="data:image/svg+xml;base64,PHN2Zz4=">', '<img>'],
  ['<svg><script>alert(1)</script><a xlink:href="javascript:1"><text>x</text></a></svg>', '<a>x</a>'],
  ['<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=alert(1)&gt;">', null],
  ['<noscript><p title="</noscript><img src=x onerror=alert(1)>">', null],
  ['<form action="//evil"><input name=password><button>Go</button></form>', 'Go'],
  // Style sheets and frames.
  ['<style>body{display:none}</style>x', 'x'],
  ['<link rel=stylesheet href=//evil><meta http-equiv=refresh content="0;//evil">x', 'x'],
  ['<iframe srcdoc="<script>1</script>">y</iframe><object data=//evil>z</object>x', 'x'],
  ['<template><img src=x onerror=alert(1)></template>x', 'x'],
  ['<p style="background:url(//evil);color:red">x</p>', '<p style="color: red;">x</p>'],
  ['<p style="color:var(--secret)">x</p>', '<p>x</p>'],
  // Of everything else the text stays.
  ['<marquee><blink>news</blink></marquee><constructor>x</constructor>', 'newsx'],
  ['<!-- note --><html><head><title>t</title></head><body>x</body></html>', 'x'],
])('%s', (hostile, expected) => {
  const clean = cleanMarkup(hostile);
  if (expected !== null) expect(clean).toBe(expected);
  const shown = document.createElement('div');
  shown.innerHTML = clean;
  expect(shown.querySelector('script, style, svg, math, iframe, [onerror], [onclick]')).toBeNull();
  expect(cleanMarkup(clean)).toBe(clean);
});
