/** Whether a text is a whole web page, perhaps below a comment. Replies may also be single pieces of HTML. */
export const isWebPage = (text: string) => /^\s*(<!--[\s\S]*?-->\s*)?<(!doctype\s+)?html\b/i.test(text);
