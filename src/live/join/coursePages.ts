interface CoursePage {
  url: string;
  canGoBack: boolean;
}

/** What somebody has opened outside the course's own site, so that the back key leads through it. */
export function createCoursePages() {
  let pages: CoursePage[] = [];
  return {
    visit(page: CoursePage, courseUrl: string) {
      const [base] = courseUrl.split('/#');
      // Signing in leads over this address and back.
      if (page.url.startsWith(base) || page.url.endsWith('/ACS.do') || page.url === pages.at(-1)?.url) return;
      pages.push({ url: page.url, canGoBack: page.canGoBack });
    },

    /** Whether the page goes back, and not the screen. */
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
