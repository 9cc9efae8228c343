/**
 * A link without what stands behind its path, or behind the path after "#!": mails add queries of their own there,
 * which must not become a part of an id.
 */
export const withoutQuery = (url: string) => url.replace(/\?[^#]*/g, '').replace(/#(?![!/]).*$/, '');
