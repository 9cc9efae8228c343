import { useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { dateText } from '../../models/dateText';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { buildSettings } from '../../platform/buildSettings';
import { WebPage, type WebPageHandle } from '../../ui/WebPage';

const PAGE = 'vantemorassetspublic/ArtifactAssets/index.html?v=1';

function pageItem(artifact: ArtifactModule, sharableLink: string) {
  return {
    ...artifact,
    sharableLink,
    title: artifact.name ?? '',
    publishedOn: dateText(artifact.publishedOn, 'MMM Do, YYYY'),
    durationInSeconds: AppHelper.getSecondsInHrsFormat(artifact.getArtifactDurationInSeconds()),
  };
}

interface ArticlePageProps {
  artifact: ArtifactModule;
  sharableLink: string;
  onLoaded: () => void;
}

/**
 * The platform's web page for an article or podcast. Once the page has reported its height, it is shown in
 * full and the surrounding screen scrolls.
 */
export function ArticlePage({ artifact, sharableLink, onLoaded }: ArticlePageProps) {
  const page = useRef<WebPageHandle>(null);
  const screen = useWindowDimensions();
  const [height, setHeight] = useState(0);

  const handleMessage = (data: string) => {
    const message = parseJson(data);
    if (message?.type === 'korval_initArtifacts') {
      const item = pageItem(artifact, sharableLink);
      page.current?.postMessage(JSON.stringify({ type: 'korval_artifactsdata', item }));
    }
    if (message?.type === 'korval_dimensions' && message.height > 0) setHeight(message.height);
  };
  return (
    // Until its height is known, the page gets no touches: it would scroll instead of the screen.
    <View style={{ height: height || screen.height, pointerEvents: height ? 'auto' : 'none' }}>
      <WebPage
        ref={page}
        url={`${buildSettings.ASSET_STORE_URL}/${PAGE}`}
        pausesWhenCovered
        onMessage={handleMessage}
        onLoadEnd={onLoaded}
        injectedJavaScript={AppHelper.getInjectedJavascript()}
        allowsAutoplay
        bounces={false}
        isScrollEnabled={height === 0}
        loadingText={fillTerms(CurrentLanguage.Language.artifact.loading)}
        testID="article-page"
      />
    </View>
  );
}
