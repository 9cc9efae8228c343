import { __iconData as AppWindow } from 'lucide-react-native/icons/app-window';
import { __iconData as BadgeCheck } from 'lucide-react-native/icons/badge-check';
import { __iconData as Bell } from 'lucide-react-native/icons/bell';
import { __iconData as BicepsFlexed } from 'lucide-react-native/icons/biceps-flexed';
import { __iconData as BookOpen } from 'lucide-react-native/icons/book-open';
import { __iconData as BookOpenCheck } from 'lucide-react-native/icons/book-open-check';
import { __iconData as BookOpenText } from 'lucide-react-native/icons/book-open-text';
import { __iconData as BookX } from 'lucide-react-native/icons/book-x';
import { __iconData as BriefcaseBusiness } from 'lucide-react-native/icons/briefcase-business';
import { __iconData as Captions } from 'lucide-react-native/icons/captions';
import { __iconData as CaptionsOff } from 'lucide-react-native/icons/captions-off';
import { __iconData as Car } from 'lucide-react-native/icons/car';
import { __iconData as CarFront } from 'lucide-react-native/icons/car-front';
import { __iconData as Check } from 'lucide-react-native/icons/check';
import { __iconData as CircleExclamationPoint } from 'lucide-react-native/icons/circle-exclamation-point';
import { __iconData as ClipboardCheck } from 'lucide-react-native/icons/clipboard-check';
import { __iconData as ClipboardClock } from 'lucide-react-native/icons/clipboard-clock';
import { __iconData as ClipboardList } from 'lucide-react-native/icons/clipboard-list';
import { __iconData as ClipboardPenLine } from 'lucide-react-native/icons/clipboard-pen-line';
import { __iconData as CodeXml } from 'lucide-react-native/icons/code-xml';
import { __iconData as Coins } from 'lucide-react-native/icons/coins';
import { __iconData as Compass } from 'lucide-react-native/icons/compass';
import { __iconData as DraftingCompass } from 'lucide-react-native/icons/drafting-compass';
import { __iconData as FileClock } from 'lucide-react-native/icons/file-clock';
import { __iconData as FileText } from 'lucide-react-native/icons/file-text';
import { __iconData as Flag } from 'lucide-react-native/icons/flag';
import { __iconData as Gauge } from 'lucide-react-native/icons/gauge';
import { __iconData as GraduationCap } from 'lucide-react-native/icons/graduation-cap';
import { __iconData as Handshake } from 'lucide-react-native/icons/handshake';
import { __iconData as HardHat } from 'lucide-react-native/icons/hard-hat';
import { __iconData as Hourglass } from 'lucide-react-native/icons/hourglass';
import { __iconData as Image } from 'lucide-react-native/icons/image';
import { __iconData as Info } from 'lucide-react-native/icons/info';
import { __iconData as Languages } from 'lucide-react-native/icons/languages';
import { __iconData as LayoutGrid } from 'lucide-react-native/icons/layout-grid';
import { __iconData as Lightbulb } from 'lucide-react-native/icons/lightbulb';
import { __iconData as ListChecks } from 'lucide-react-native/icons/list-checks';
import { __iconData as LockKeyhole } from 'lucide-react-native/icons/lock-keyhole';
import { __iconData as MapFolds } from 'lucide-react-native/icons/map';
import { __iconData as MapPin } from 'lucide-react-native/icons/map-pin';
import { __iconData as Megaphone } from 'lucide-react-native/icons/megaphone';
import { __iconData as MessageCircleDashed } from 'lucide-react-native/icons/message-circle-dashed';
import { __iconData as MessageCircleQuestionMark } from 'lucide-react-native/icons/message-circle-question-mark';
import { __iconData as MessagesSquare } from 'lucide-react-native/icons/messages-square';
import { __iconData as Monitor } from 'lucide-react-native/icons/monitor';
import { __iconData as Motorbike } from 'lucide-react-native/icons/motorbike';
import { __iconData as Network } from 'lucide-react-native/icons/network';
import { __iconData as NotepadText } from 'lucide-react-native/icons/notepad-text';
import { __iconData as Palette } from 'lucide-react-native/icons/palette';
import { __iconData as PersonCycling } from 'lucide-react-native/icons/person-cycling';
import { __iconData as Puzzle } from 'lucide-react-native/icons/puzzle';
import { __iconData as RefreshCw } from 'lucide-react-native/icons/refresh-cw';
import { __iconData as ScanFace } from 'lucide-react-native/icons/scan-face';
import { __iconData as ScanQrCode } from 'lucide-react-native/icons/scan-qr-code';
import { __iconData as Search } from 'lucide-react-native/icons/search';
import { __iconData as SearchX } from 'lucide-react-native/icons/search-x';
import { __iconData as SlidersHorizontal } from 'lucide-react-native/icons/sliders-horizontal';
import { __iconData as Smartphone } from 'lucide-react-native/icons/smartphone';
import { __iconData as Sparkles } from 'lucide-react-native/icons/sparkles';
import { __iconData as Sprout } from 'lucide-react-native/icons/sprout';
import { __iconData as SquareKanban } from 'lucide-react-native/icons/square-kanban';
import { __iconData as Stamp } from 'lucide-react-native/icons/stamp';
import { __iconData as Star } from 'lucide-react-native/icons/star';
import { __iconData as ThumbsDown } from 'lucide-react-native/icons/thumbs-down';
import { __iconData as ThumbsUp } from 'lucide-react-native/icons/thumbs-up';
import { __iconData as Timer } from 'lucide-react-native/icons/timer';
import { __iconData as TrendingUp } from 'lucide-react-native/icons/trending-up';
import { __iconData as TriangleExclamationPoint } from 'lucide-react-native/icons/triangle-exclamation-point';
import { __iconData as UserRound } from 'lucide-react-native/icons/user-round';
import { __iconData as UserRoundCheck } from 'lucide-react-native/icons/user-round-check';
import { __iconData as UserRoundCog } from 'lucide-react-native/icons/user-round-cog';
import { __iconData as UserRoundPlus } from 'lucide-react-native/icons/user-round-plus';
import { __iconData as UserRoundSearch } from 'lucide-react-native/icons/user-round-search';
import { __iconData as UserRoundX } from 'lucide-react-native/icons/user-round-x';
import { __iconData as UsersRound } from 'lucide-react-native/icons/users-round';
import { __iconData as Video } from 'lucide-react-native/icons/video';
import { __iconData as X } from 'lucide-react-native/icons/x';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import type { ColorKey } from '../../core/theme/Theme';
import type { IconDrawing } from '../icons/IconPath';

export interface SmallPicture {
  drawing: IconDrawing;
  size: readonly [width: number, height: number];
  /** Drawn on a disc in a faint tint of the picture's colour. */
  isSpot: boolean;
  /** Used when the caller gives no colour. */
  color?: ColorKey | `#${string}`;
}

type Size = number | readonly [width: number, height: number];
type Color = SmallPicture['color'];

const both = (size: Size) => (typeof size === 'number' ? ([size, size] as const) : size);
const icon = (drawing: IconDrawing, size: Size, color?: Color): SmallPicture => ({
  drawing,
  size: both(size),
  isSpot: false,
  color,
});
const spot = (drawing: IconDrawing, size: Size, color: Color = 'PRIMARYCOLOR'): SmallPicture => ({
  drawing,
  size: both(size),
  isSpot: true,
  color,
});

/** Vector pictures that consist of one icon. */
export const smallPictures = {
  // Empty lists
  buzzEmptyVIEW: spot(MessageCircleDashed, 60),
  chatEmptyVIEW: spot(MessagesSquare, 60),
  emptyRecommendation: spot(Sparkles, 60),
  emptySearchRevamp: spot(SearchX, 60),
  emptyUdfRecommendation: spot(Compass, 60),
  moduleCompletedVIEW: spot(BookOpenCheck, 60),
  moduleEmptyVIEW: spot(BookOpen, 60),
  noAssessmentRequest: spot(ClipboardClock, 60),
  programEmptyVIEW: spot(GraduationCap, 60),
  recommendedModuleManagerLikesEmptyView: spot(ThumbsUp, 60),
  recommendedModuleRecentSearchEmptyView: spot(Search, 60),
  recommendedModuleTrendingSkillsEmptyView: spot(TrendingUp, 60),
  searchEmptyVIEW: spot(Search, 60),
  skillEmptyVIEW: spot(Lightbulb, 60),
  usersEmptyVIEW: spot(UsersRound, 60),
  // Quizzes and assessments
  question: spot(MessageCircleQuestionMark, 120),
  quizProctoredPromptOne: spot(ScanFace, 40),
  quizProctoredPromptTwo: spot(UserRoundX, 40),
  quizProctoredPromptThree: spot(BookX, 40),
  quizProctoredPromptFour: spot(AppWindow, 40),
  translateView: icon(Languages, 24, 'PRIMARYCOLOR'),
  timerIcon: icon(Timer, 24),
  puzzleIcon: icon(Puzzle, 24),
  quizIcon: icon(ListChecks, 24),
  tickCheckMarkIcon: icon(Check, 18, 'SUCCESS'),
  // Skills
  circledExclamatory: icon(CircleExclamationPoint, 20, 'WARNING'),
  exclamation: spot(TriangleExclamationPoint, 88, 'WARNING'),
  skillPad: icon(NotepadText, 24, 'WHITE'),
  starSvg: icon({ filled: Star }, 24, 'WHITE'),
  starSvgGrey: icon({ filled: Star }, 24, 'GREY'),
  agilityScore: spot(Gauge, 40, 'PRIMARYCOLOR'),
  assesmentScore: spot(ClipboardCheck, 40, 'PRIMARYCOLOR'),
  completedEnrolled: spot(BookOpenCheck, 40, 'PRIMARYCOLOR'),
  targetHours: spot(Hourglass, 40, 'PRIMARYCOLOR'),
  careerFlag: icon({ filled: Flag }, 20, 'GOLD2'),
  mySkillFlag: icon({ filled: Flag }, 20, 'INFO'),
  mySkillLocation: icon({ filled: MapPin }, 20, 'SUCCESS'),
  recommendedSvg: icon(Sparkles, [20, 15], 'WHITE'),
  // Evaluations, approvals, on-the-job training and coaching
  approvalApproverIcon: spot(Stamp, 44),
  learnerApprovalRequestsIcon: spot(FileClock, 44),
  ojtWithBg: spot(HardHat, 44),
  formIcon: spot(ClipboardPenLine, 44),
  assessmentFeedback: spot(ClipboardCheck, 44),
  selfFeedback: spot(UserRoundCheck, 44),
  peerFeedback: spot(UsersRound, 44),
  reporteeFeedback: spot(Network, 44),
  managerFeedback: spot(UserRoundCog, 44),
  moduleSurvey: spot(BookOpenText, 44),
  standaloneSurvey: spot(ClipboardList, 44),
  surveyStatus: icon(ClipboardList, 24),
  approverNull: icon(UserRoundX, [15, 12]),
  approverUnassigned: icon(UserRoundPlus, [18, 16]),
  coachingStrength: icon(BicepsFlexed, 24, 'PRIMARYCOLOR'),
  coachingOpportunity: icon(Sprout, 24, 'PRIMARYCOLOR'),
  // Journeys
  cycleVIEW: spot(PersonCycling, 50),
  motorCycleVIEW: spot(Motorbike, 50),
  carVIEW: spot(Car, 50),
  carTwoVIEW: spot(CarFront, 50),
  exploreJourneysVIEW: spot(MapFolds, 50),
  pointsStar: icon({ filled: Star }, 20, 'STAR_YELLOW'),
  points: icon(Coins, 20, 'STAR_YELLOW'),
  // Onboarding and career
  marketing: icon(Megaphone, 40),
  sales: icon(Handshake, 40),
  developer: icon(CodeXml, 40),
  pManager: icon(SquareKanban, 40),
  consultant: icon(MessagesSquare, 40),
  manager: icon(BriefcaseBusiness, 40),
  hr: icon(UserRoundSearch, 40),
  designer: icon(Palette, 40),
  engineer: icon(DraftingCompass, 40),
  close: icon(X, 20),
  informationSvg: icon(Info, 20, 'PRIMARYCOLOR'),
  upSkillingRequestApproved: spot(BadgeCheck, 56, 'SUCCESS'),
  // Home, header and search
  allModulesView: icon(LayoutGrid, 24),
  notificationVIEW: icon(Bell, 24),
  refreshSvg: icon(RefreshCw, 32, 'PRIMARYCOLOR'),
  appView: icon(Smartphone, 20, 'PRIMARYCOLOR'),
  webView: icon(Monitor, 20, 'PRIMARYCOLOR'),
  filterIcon: spot(SlidersHorizontal, 70),
  thumbsUp: icon(ThumbsUp, 32, 'GREY'),
  thumbsUpColored: icon({ filled: ThumbsUp }, 32, 'SUCCESS'),
  thumbsDown: icon(ThumbsDown, 32, 'GREY'),
  thumbsDownColored: icon({ filled: ThumbsDown }, 32, 'ALERT'),
  // Media and live sessions
  imageOutline: icon(Image, 25, 'WHITE'),
  barCodeIcon: spot(ScanQrCode, 100),
  enabledCc: icon(Captions, [28, 24], 'PRIMARYCOLOR'),
  disabledCc: icon(CaptionsOff, [28, 24], 'PRIMARYCOLOR'),
  documentSvg: icon(FileText, 18, '#4D4D4D'),
  videoSvg: icon(Video, 18, '#4D4D4D'),
  // Login
  username: icon(UserRound, 20),
  password: icon(LockKeyhole, 24),
} satisfies { [Name in SvgAsset]?: SmallPicture };
