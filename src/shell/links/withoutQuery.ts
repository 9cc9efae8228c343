/**
 * A link without its query, including one after the path behind "#!". Links in mails get additional queries,
 * which must not become part of an id.
 */
export const withoutQuery = (url: string) => url.replace(/\?[^#]*/g, '').replace(/#(?![!/]).*$/, '');
