export const route = '/skyglass/page';

/** The address under which the gateway shows a page or a picture. */
export const gatewayUrl = (url: string): string => `${route}?url=${encodeURIComponent(url)}`;

export const defaultGatewayImage = (url: string): string => (url.startsWith('data:') ? url : gatewayUrl(url));

/** Pages go through the gateway; places on the same page, letters and the like stay as they are. */
export const linkHref = (target: string): string => (/^https?:/i.test(target) ? gatewayUrl(target) : target);
