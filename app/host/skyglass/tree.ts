/** The one form in which a real page travels through the gateway: what a page of the late nineties can show. */
export interface TreeNode {
  /** The element's name. */
  t: string;
  a?: Attributes;
  s?: Style;
  /** Left, top, width and height on the drawn page. */
  b?: Box;
  k?: Child[];
  /** Stands in a line of text, as a box of its own. */
  ib?: 1;
  /** A list item with a mark before it. */
  mk?: 1;
}
export type Child = string | TreeNode;
export type Box = [left: number, top: number, width: number, height: number];
export type Face = 'mono' | 'sans' | 'serif';
export type Alignment = '' | 'center' | 'right';

/** Only what differs from the text around it. */
export interface Style {
  c?: string;
  fs?: number;
  fw?: 0 | 1;
  it?: 0 | 1;
  ff?: Face;
  ta?: Alignment;
  u?: 1;
  x?: 1;
  bg?: string;
}

export interface Attributes {
  /** Of a link: where it leads, and the words for one that shows nothing. Of a picture: its height. */
  h?: string | number;
  al?: string;
  w?: number;
  /** Of pictures, frames and films. */
  src?: string;
  alt?: string;
  start?: number;
  id?: string;
  /** Of forms and what is filled in there. */
  action?: string;
  method?: string;
  name?: string;
  type?: string;
  value?: string;
  on?: 1;
  options?: Option[];
  /** Several options may be chosen, of which so many are in sight. */
  many?: number;
  /** How many columns and rows a cell takes. */
  cols?: number;
  rows?: number;
  /** Of a table: the space between and within its cells; of an undrawn one also its written width. */
  gap?: number;
  pad?: number;
  size?: string;
  /** How the content of a cell stands. */
  va?: 'middle' | 'bottom';
  /** Text flows around it, standing at this side. */
  fl?: 'left' | 'right';
  /** An undrawn table that stands in the middle. */
  mid?: 1;
  /** It has a visible frame. */
  bd?: 1;
}
export type Option = [value: string, label: string, chosen?: 1];

export interface Snapshot {
  title: string;
  url: string;
  bg: string;
  text: string;
  link: string;
  root: TreeNode;
  engine?: 'marlock-js' | 'marlock';
  renderError?: string;
  truncated?: 1;
}
