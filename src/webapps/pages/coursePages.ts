import { isSameAddress } from '../../core/lib/isSameAddress';

interface CoursePage {
  url: string;
  canGoBack: boolean;
}

/** Remembers the pages that were opened outside the course's own site, so that Back leads through them. */
export function createCoursePages() {
  let pages: CoursePage[] = [];
  return {
    visit(page: CoursePage, courseUrl: string) {
      if (isSameAddress(page.url, courseUrl)) return;
      const [base] = courseUrl.split('/#');
      // Skip `/ACS.do`: signing in only redirects through it.
      if (page.url.startsWith(base) || page.url.endsWith('/ACS.do') || page.url === pages.at(-1)?.url) return;
      pages.push({ url: page.url, canGoBack: page.canGoBack });
    },

    /** True if the web page goes back, false if the screen should. */
    goBack(): boolean {
      const last = pages.at(-1);
      if (pages.length <= 1) {
        pages = [];
        return false;
      }
      if (!last?.canGoBack) return false;
      pages.pop();
      return true;
    },
  };
}
