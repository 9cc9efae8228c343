/** What kind of error a "crashlytics:report" event carries. */
export const KorvalErrorTypes = { AJAXCALLER: 'AjaxCaller', ONPRESS: 'OnPress', DEFAULT: 'Default' } as const;
