import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { FailedCards, LoadingCards } from '../../../modules/lists/CardPlaceholders';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { ModuleCardStrip, type StripHandle } from '../../../modules/lists/ModuleCardStrip';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { DashboardWidgetHeaderView } from '../../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { GaskelLearningPartnerWidgetItemView } from './GaskelLearningPartnerWidgetItemView';
import { LearningPartnerWidgetItemView } from './LearningPartnerWidgetItemView';
import { fetchLearningPartners, fetchPartnerTiles, hasPartnerTiles, type PartnerTile } from './requests';

interface LearningPartnersWidgetProps {
  navigation: any;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

/** The outside providers whose courses the organisation offers. */
export function LearningPartnersWidget(props: LearningPartnersWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const strip = useRef<StripHandle>(null);
  const hasTiles = hasPartnerTiles();
  const load = useLoad<(LearningPartner | PartnerTile)[]>({
    key: ['learningPartners', hasTiles],
    load: async () => {
      startTrackLoadingTime();
      const { partners, serviceUrl } = await (hasTiles ? fetchPartnerTiles() : fetchLearningPartners());
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return partners;
    },
  });

  const header = (
    <DashboardWidgetHeaderView
      title={CurrentLanguage.stringTemplateParser(
        title || CurrentLanguage.Language.module.learningPartnersTitle,
      )}
      showCount={false}
      showRightSideButton={false}
      onTitlePress={() => strip.current?.scrollToIndex({ index: 0 })}
      id={ComponentType.LEARNING_PARTNERS_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );
  const Item = hasTiles ? GaskelLearningPartnerWidgetItemView : LearningPartnerWidgetItemView;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <View style={styles.waiting}>
          {header}
          <LoadingCards horizontal />
        </View>
      )}
      showOfflineNotAvailableMessage={() =>
        // The list of such an edition is a bonus: without it the widget is not there.
        hasTiles ? null : (
          <View style={styles.waiting}>
            {header}
            <FailedCards horizontal retry={load.retry} />
          </View>
        )
      }
      showEmptyData={() => null}
      showData={() => (
        <View
          style={styles.widget}
          {...automationProps(
            generateAutomationId?.('1706093387830', ComponentType.LEARNING_PARTNERS_WIDGET),
          )}
        >
          {header}
          <ModuleCardStrip
            contentStyle={styles.strip}
            onRendered={({ listRef }) => {
              strip.current = listRef;
            }}
            cards={(load.data ?? []).map((partner) => (
              <Item key={partner.partnerId} partner={partner} navigation={navigation} />
            ))}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  waiting: { gap: 8, marginBottom: DASHBOARD_BOTTOM_MARGIN },
  strip: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12, gap: 13 },
});
