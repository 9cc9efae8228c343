import { useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { parseJson } from '../../core/lib/parseJson';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { buildSettings } from '../../platform/buildSettings';
import { WebPage, type WebPageHandle } from '../../ui/WebPage';

const PAGE = 'vantemorassetspublic/ArtifactAssets/index.html?v=1';

function pageItem(artifact: ArtifactModule, sharableLink: string) {
  const published = dayjs(artifact.publishedOn || null);
  return {
    ...artifact,
    sharableLink,
    title: artifact.name ?? '',
    publishedOn: published.isValid() ? published.format('MMM Do, YYYY') : '',
    durationInSeconds: AppHelper.getSecondsInHrsFormat(artifact.getArtifactDurationInSeconds()),
  };
}

interface ArticlePageProps {
  artifact: ArtifactModule;
  sharableLink: string;
  onLoaded: () => void;
}

/** The platform's page that draws an item. As soon as it says how high it is, the screen scrolls in its place. */
export function ArticlePage({ artifact, sharableLink, onLoaded }: ArticlePageProps) {
  const page = useRef<WebPageHandle>(null);
  const screen = useWindowDimensions();
  const [height, setHeight] = useState(0);

  const hear = (data: string) => {
    const message = parseJson(data);
    if (message?.type === 'korval_initArtifacts') {
      const item = pageItem(artifact, sharableLink);
      page.current?.postMessage(JSON.stringify({ type: 'korval_artifactsdata', item }));
    }
    if (message?.type === 'korval_dimensions' && message.height > 0) setHeight(message.height);
  };
  return (
    // While the page scrolls by itself it takes no touches, or the screen around it could not be moved.
    <View style={{ height: height || screen.height, pointerEvents: height ? 'auto' : 'none' }}>
      <WebPage
        ref={page}
        url={`${buildSettings.ASSET_STORE_URL}/${PAGE}`}
        onMessage={hear}
        onLoadEnd={onLoaded}
        injectedJavaScript={AppHelper.getInjectedJavascript()}
        allowsAutoplay
        bounces={false}
        isScrollEnabled={height === 0}
        loadingText={inOwnTerms(CurrentLanguage.Language.artifact.loading)}
        testID="article-page"
      />
    </View>
  );
}
