import { memo, useState } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { useLoad } from '../../../ui/lists/useLoad';
import { getBanners, MaxHeightOfBanner } from '../../dashboard/getBanners';
import { checkUserEnrollmentForModules } from '../requests';
import { BannerPage } from './BannerPage';
import { BannerPager } from './BannerPager';
import { openBanner } from './openBanner';

const DOTS_HEIGHT = 30;
const SECONDS_A_PAGE = 5;

interface BannerViewProps {
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

/** The organisation's banners for this person, one after the other. */
export const BannerView = memo(function BannerView({ navigation, generateAutomationId }: BannerViewProps) {
  const [banners] = useState(getBanners);
  const moduleIds = banners.flatMap(({ actionConfig }) => actionConfig?.moduleId ?? []);
  const { data: modules } = useLoad({
    key: ['bannerModules', moduleIds],
    load: () => checkUserEnrollmentForModules(moduleIds),
    isEnabled: banners.length > 0,
  });
  if (banners.length === 0) return null;
  return (
    <View
      style={styles.carousel}
      {...automationProps(generateAutomationId?.('1705988933214', ComponentType.BANNER_WIDGET))}
    >
      <BannerPager
        count={banners.length}
        timeout={SECONDS_A_PAGE}
        renderPage={(index) => (
          <BannerPage
            banner={banners[index]}
            onPress={() => void openBanner(banners[index].actionConfig, { navigation, modules })}
          />
        )}
      />
    </View>
  );
});

const styles = AppStyleSheet.create({
  carousel: {
    width: '100%',
    height: MaxHeightOfBanner + DOTS_HEIGHT,
    marginBottom: DASHBOARD_BOTTOM_MARGIN,
  },
});
