/** Whether a text is a whole web page. Replies may also be single pieces of HTML, as descriptions are. */
export const isWebPage = (text: string) => /^\s*<(!doctype\s+)?html\b/i.test(text);
