import { createHash } from 'node:crypto';

const folders = ['assets', 'content', 'js', 'launcher'];

const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`;

/**
 * What a page may load and run. Files from friends are shown in it, and whatever markup slips through with them shall
 * neither act nor tell anybody: scripts are only those that were built, and only the machine's own folders are asked for
 * pictures. The gateway to real pages stays open for the frame of the period browser.
 */
export function policyFor(origin: string, page = ''): string {
  const own = folders.map((folder) => `${origin}/${folder}/`).join(' ');
  const inline = [...page.matchAll(/<script(?![^>]*\ssrc=)[^>]*>(.*?)<\/script>/gs)].map(([, script = '']) => script);
  const rules = {
    'default-src': "'none'",
    'script-src': ["'self'", ...inline.map(hashOf)].join(' '),
    'worker-src': "'self'",
    'style-src': `${own} 'unsafe-inline'`,
    'font-src': `${own} data:`,
    'img-src': `${own} data: blob:`,
    'media-src': `${own} data: blob:`,
    'connect-src': `${own} data: blob: ${origin}/skyglass/page ${origin}/orvane/report`,
    'frame-src': `${origin}/skyglass/page`,
    'frame-ancestors': "'self'",
    'form-action': "'none'",
    'base-uri': "'none'",
  };
  return Object.entries(rules)
    .map((rule) => rule.join(' '))
    .join('; ');
}
