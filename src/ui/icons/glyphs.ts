import { __iconData as ArrowDown } from 'lucide-react-native/icons/arrow-down';
import { __iconData as ArrowDownLeft } from 'lucide-react-native/icons/arrow-down-left';
import { __iconData as ArrowDownUp } from 'lucide-react-native/icons/arrow-down-up';
import { __iconData as ArrowDownWideNarrow } from 'lucide-react-native/icons/arrow-down-wide-narrow';
import { __iconData as ArrowRight } from 'lucide-react-native/icons/arrow-right';
import { __iconData as ArrowUp } from 'lucide-react-native/icons/arrow-up';
import { __iconData as ArrowUpRight } from 'lucide-react-native/icons/arrow-up-right';
import { __iconData as Award } from 'lucide-react-native/icons/award';
import { __iconData as Bell } from 'lucide-react-native/icons/bell';
import { __iconData as BookOpen } from 'lucide-react-native/icons/book-open';
import { __iconData as BuildingComplex } from 'lucide-react-native/icons/building-complex';
import { __iconData as CalendarDays } from 'lucide-react-native/icons/calendar-days';
import { __iconData as CalendarX2 } from 'lucide-react-native/icons/calendar-x-2';
import { __iconData as Camera } from 'lucide-react-native/icons/camera';
import { __iconData as ChartColumn } from 'lucide-react-native/icons/chart-column';
import { __iconData as ChartNoAxesColumnIncreasing } from 'lucide-react-native/icons/chart-no-axes-column-increasing';
import { __iconData as Check } from 'lucide-react-native/icons/check';
import { __iconData as ChevronDown } from 'lucide-react-native/icons/chevron-down';
import { __iconData as ChevronLeft } from 'lucide-react-native/icons/chevron-left';
import { __iconData as ChevronRight } from 'lucide-react-native/icons/chevron-right';
import { __iconData as ChevronUp } from 'lucide-react-native/icons/chevron-up';
import { __iconData as Circle } from 'lucide-react-native/icons/circle';
import { __iconData as CircleExclamationPoint } from 'lucide-react-native/icons/circle-exclamation-point';
import { __iconData as CirclePlay } from 'lucide-react-native/icons/circle-play';
import { __iconData as CirclePlus } from 'lucide-react-native/icons/circle-plus';
import { __iconData as CircleQuestionMark } from 'lucide-react-native/icons/circle-question-mark';
import { __iconData as CircleUserRound } from 'lucide-react-native/icons/circle-user-round';
import { __iconData as CircleX } from 'lucide-react-native/icons/circle-x';
import { __iconData as ClipboardCheck } from 'lucide-react-native/icons/clipboard-check';
import { __iconData as ClipboardList } from 'lucide-react-native/icons/clipboard-list';
import { __iconData as Clock } from 'lucide-react-native/icons/clock';
import { __iconData as Copy } from 'lucide-react-native/icons/copy';
import { __iconData as Download } from 'lucide-react-native/icons/download';
import { __iconData as Earth } from 'lucide-react-native/icons/earth';
import { __iconData as EllipsisVertical } from 'lucide-react-native/icons/ellipsis-vertical';
import { __iconData as ExternalLink } from 'lucide-react-native/icons/external-link';
import { __iconData as FileArchive } from 'lucide-react-native/icons/file-archive';
import { __iconData as FileHeadphone } from 'lucide-react-native/icons/file-headphone';
import { __iconData as FileMusic } from 'lucide-react-native/icons/file-music';
import { __iconData as FileSpreadsheet } from 'lucide-react-native/icons/file-spreadsheet';
import { __iconData as FileStack } from 'lucide-react-native/icons/file-stack';
import { __iconData as FileText } from 'lucide-react-native/icons/file-text';
import { __iconData as FileVolume } from 'lucide-react-native/icons/file-volume';
import { __iconData as Files } from 'lucide-react-native/icons/files';
import { __iconData as Flag } from 'lucide-react-native/icons/flag';
import { __iconData as Forward } from 'lucide-react-native/icons/forward';
import { __iconData as Funnel } from 'lucide-react-native/icons/funnel';
import { __iconData as GalleryVerticalEnd } from 'lucide-react-native/icons/gallery-vertical-end';
import { __iconData as Gauge } from 'lucide-react-native/icons/gauge';
import { __iconData as Hand } from 'lucide-react-native/icons/hand';
import { __iconData as House } from 'lucide-react-native/icons/house';
import { __iconData as Image } from 'lucide-react-native/icons/image';
import { __iconData as ImagePlus } from 'lucide-react-native/icons/image-plus';
import { __iconData as Info } from 'lucide-react-native/icons/info';
import { __iconData as LibraryBig } from 'lucide-react-native/icons/library-big';
import { __iconData as Lightbulb } from 'lucide-react-native/icons/lightbulb';
import { __iconData as Link } from 'lucide-react-native/icons/link';
import { __iconData as List } from 'lucide-react-native/icons/list';
import { __iconData as ListChecks } from 'lucide-react-native/icons/list-checks';
import { __iconData as Lock } from 'lucide-react-native/icons/lock';
import { __iconData as LogOut } from 'lucide-react-native/icons/log-out';
import { __iconData as MapPin } from 'lucide-react-native/icons/map-pin';
import { __iconData as Maximize } from 'lucide-react-native/icons/maximize';
import { __iconData as Maximize2 } from 'lucide-react-native/icons/maximize-2';
import { __iconData as Megaphone } from 'lucide-react-native/icons/megaphone';
import { __iconData as Menu } from 'lucide-react-native/icons/menu';
import { __iconData as MessageCircle } from 'lucide-react-native/icons/message-circle';
import { __iconData as Mic } from 'lucide-react-native/icons/mic';
import { __iconData as MicOff } from 'lucide-react-native/icons/mic-off';
import { __iconData as Minimize } from 'lucide-react-native/icons/minimize';
import { __iconData as MousePointerClick } from 'lucide-react-native/icons/mouse-pointer-click';
import { __iconData as Navigation } from 'lucide-react-native/icons/navigation';
import { __iconData as Network } from 'lucide-react-native/icons/network';
import { __iconData as Paperclip } from 'lucide-react-native/icons/paperclip';
import { __iconData as Pause } from 'lucide-react-native/icons/pause';
import { __iconData as Pencil } from 'lucide-react-native/icons/pencil';
import { __iconData as PhoneCall } from 'lucide-react-native/icons/phone-call';
import { __iconData as Pin } from 'lucide-react-native/icons/pin';
import { __iconData as Play } from 'lucide-react-native/icons/play';
import { __iconData as Plus } from 'lucide-react-native/icons/plus';
import { __iconData as Presentation } from 'lucide-react-native/icons/presentation';
import { __iconData as QrCode } from 'lucide-react-native/icons/qr-code';
import { __iconData as RotateCcw } from 'lucide-react-native/icons/rotate-ccw';
import { __iconData as RotateCw } from 'lucide-react-native/icons/rotate-cw';
import { __iconData as Route } from 'lucide-react-native/icons/route';
import { __iconData as Search } from 'lucide-react-native/icons/search';
import { __iconData as SendHorizontal } from 'lucide-react-native/icons/send-horizontal';
import { __iconData as Settings } from 'lucide-react-native/icons/settings';
import { __iconData as Shapes } from 'lucide-react-native/icons/shapes';
import { __iconData as Share2 } from 'lucide-react-native/icons/share-2';
import { __iconData as SlidersHorizontal } from 'lucide-react-native/icons/sliders-horizontal';
import { __iconData as Square } from 'lucide-react-native/icons/square';
import { __iconData as SquarePlay } from 'lucide-react-native/icons/square-play';
import { __iconData as Star } from 'lucide-react-native/icons/star';
import { __iconData as Target } from 'lucide-react-native/icons/target';
import { __iconData as Trash } from 'lucide-react-native/icons/trash';
import { __iconData as TriangleExclamationPoint } from 'lucide-react-native/icons/triangle-exclamation-point';
import { __iconData as Trophy } from 'lucide-react-native/icons/trophy';
import { __iconData as UserCheck } from 'lucide-react-native/icons/user-check';
import { __iconData as UserRoundCheck } from 'lucide-react-native/icons/user-round-check';
import { __iconData as UserRoundCog } from 'lucide-react-native/icons/user-round-cog';
import { __iconData as Users } from 'lucide-react-native/icons/users';
import { __iconData as UsersRound } from 'lucide-react-native/icons/users-round';
import { __iconData as Video } from 'lucide-react-native/icons/video';
import { __iconData as Wallet } from 'lucide-react-native/icons/wallet';
import { __iconData as X } from 'lucide-react-native/icons/x';
import type { GlyphName } from '../../core/theme/glyphNames';
import { firstGlyphs, outline } from './firstGlyphs';
import type { IconDrawing } from './IconPath';

// Solid shapes. A mark is cut out of them, so that it shows the background.
const DISC = 'M12 2a10 10 0 1 0 0 20 10 10 0 0 0 0-20z';
const SQUARE = 'M6 3h12a3 3 0 0 1 3 3v12a3 3 0 0 1-3 3H6a3 3 0 0 1-3-3V6a3 3 0 0 1 3-3z';
const HALF_DISC = `${DISC}M12 4a8 8 0 0 1 0 16z`;
const DOT_IN_RING = `${DISC}M12 4a8 8 0 1 0 0 16 8 8 0 0 0 0-16zM12 7a5 5 0 1 0 0 10 5 5 0 0 0 0-10z`;
const PDF = outline(
  'M4 12V4a2 2 0 0 1 2-2h8l6 6v4M14 2v5a1 1 0 0 0 1 1h5M4 22v-6h1.25a1.75 1.75 0 0 1 0 3.5H4M10.25 22v-6H11a2.5 2.5 0 0 1 2.5 2.5v1A2.5 2.5 0 0 1 11 22zM17.25 22v-6H20M17.25 19h2.25',
);
const marks = {
  arrowDown: 'M11 7h2v5.6l2.3-2.3 1.4 1.4-4.7 4.7-4.7-4.7 1.4-1.4 2.3 2.3z',
  check: 'M7.3 12.7 11 16.4l5.7-5.7-1.4-1.4-4.3 4.3-2.3-2.3z',
  cross: 'M8.5 7.1 12 10.6l3.5-3.5 1.4 1.4-3.5 3.5 3.5 3.5-1.4 1.4-3.5-3.5-3.5 3.5-1.4-1.4 3.5-3.5-3.5-3.5z',
  exclamation: 'M11 7h2v6h-2zM11 15h2v2h-2z',
  minus: 'M7 11h10v2H7z',
  play: 'M10 7.8 16.5 12 10 16.2z',
  question:
    'M12 6.5a3.5 3.5 0 0 0-3.5 3.5h2a1.5 1.5 0 1 1 2.4 1.2c-.9.7-1.9 1.4-1.9 2.8h2c0-.6.4-1 1.1-1.5A3.5 3.5 0 0 0 12 6.5zM11 15.5h2v2h-2z',
};

export const glyphs: Record<GlyphName, IconDrawing> = {
  // Navigation, actions and header
  ...firstGlyphs,
  backAndroidSVG: firstGlyphs.backSVG,
  backiOSSVG: ChevronLeft,
  cancelSVG: X,
  close: X,
  crossSVG: X,
  rightArrowSVG: ChevronRight,
  upArrowSVG: ChevronUp,
  upArrowSVG2: ArrowUp,
  downArrowSVG: ChevronDown,
  downArrowSVG2: ArrowDown,
  expandMoreArrow: ChevronDown,
  forward: Forward,
  forward_2: ArrowRight,
  nextActivity: ArrowRight,
  menuSVG: Menu,
  optionsSVG: EllipsisVertical,
  addSVG: Plus,
  addWithOutlineSVG: CirclePlus,
  editSVG: Pencil,
  delete: Trash,
  trash: Trash,
  share: Share2,
  shareFilled: { filled: Share2 },
  copy: Copy,
  copyChain: Link,
  sendSVG: SendHorizontal,
  searchSVG: Search,
  filter: Funnel,
  filterBox: SlidersHorizontal,
  sortBox: ArrowDownUp,
  sortIcon: ArrowDownUp,
  sort_new: ArrowDownWideNarrow,
  download1: Download,
  downloadSVG: Download,
  downloaded: DISC + marks.arrowDown,
  fullScreenSVG: Maximize2,
  maximiseScreen: Maximize,
  minimizeScreen: Minimize,
  pinSVG: Pin,
  qrCode: QrCode,
  information: Info,
  info1: Info,
  warning_blue: TriangleExclamationPoint,
  exclamationMarkSVG: CircleExclamationPoint,
  exclamationMarkFilledSVG: DISC + marks.exclamation,
  questionMarker: CircleQuestionMark,
  questionMarkerFill: DISC + marks.question,
  location: MapPin,
  mapDirection: Navigation,
  building: BuildingComplex,
  callbackSVG: PhoneCall,
  publicZede: Earth,
  calendarView: CalendarDays,
  listView: List,
  notificationUnFilled: Bell,
  upArrowMySkillMetrics: ChevronUp,
  downArrowMySkillMetrics: ChevronDown,
  // Tabs
  homeFilled: { filled: House },
  homeUnFilled: House,
  buzzFilled: { filled: Megaphone },
  buzzUnfilledSVG: Megaphone,
  chatFilled: { filled: MessageCircle },
  chatUnfilledSVG: MessageCircle,
  teamsFilled: { filled: Users },
  teamsUnfilled: Users,
  teamsUnfilledSVG: Users,
  leaderboardFilled: { filled: Trophy },
  leaderboardUnfilled: Trophy,
  modulesFilled: { filled: BookOpen },
  modulesSVG: BookOpen,
  learningContent: LibraryBig,
  buzzViewSVG: firstGlyphs.showSVG,
  // Media and attachments
  attachmentSVG: Paperclip,
  cameraSVG: Camera,
  micSVG: Mic,
  microphone: Mic,
  minMuteSVG: MicOff,
  videoSVG: Video,
  photoThumbnailSVG: Image,
  playSVG: { filled: Play },
  pauseSVG: { filled: Pause },
  stopSVG: { filled: Square },
  replaySVG: RotateCcw,
  videoPlay: DISC + marks.play,
  audioPlay: { filled: Play },
  audioForward: RotateCw,
  audioBackward: RotateCcw,
  addAudio: Mic,
  addCamera: ImagePlus,
  addVideo: Video,
  playBackSpeed: Gauge,
  videoQuality: Settings,
  raiseHand: Hand,
  endSession: LogOut,
  viewsSVG: firstGlyphs.showSVG,
  // File types
  pptSVG: Presentation,
  pdfSVG: PDF,
  xlsSVG: FileSpreadsheet,
  zipSVG: FileArchive,
  doc2SVG: FileText,
  docSVG: FileText,
  mp3: FileMusic,
  wav: FileHeadphone,
  audio: FileVolume,
  documentSlideSVG: Files,
  // Activity and content types
  quizSVG: ListChecks,
  youtubeSVG: SquarePlay,
  assessmentSVG: ClipboardCheck,
  weblinkSVG: ExternalLink,
  interactiveSVG: MousePointerClick,
  flashcardSVG: GalleryVerticalEnd,
  activitySVG: Shapes,
  artefactSVG: FileStack,
  // Status and results
  notStarted: CirclePlay,
  inProgress: HALF_DISC,
  completed: DISC + marks.check,
  completedPeopleSVG: UserCheck,
  correctSVG: DISC + marks.check,
  correctSVG2: DISC + marks.check,
  wrongSVG: DISC + marks.cross,
  wrongSVG2: DISC + marks.cross,
  wrongUnFilledSVG: CircleX,
  tickSVG: Check,
  tickSVG2: Check,
  skippedFill2: DISC + marks.minus,
  answeredIcon: DISC + marks.check,
  unAnsweredIcon: CircleExclamationPoint,
  lockSVG: Lock,
  rating: { filled: Star },
  ratingUnFilled: Star,
  level: ChartNoAxesColumnIncreasing,
  time2SVG: Clock,
  timeSVG: Clock,
  missedmodules: CalendarX2,
  journey: Route,
  journeyFlag: Flag,
  certificate: Award,
  survey: ClipboardList,
  bulletList: List,
  // Check boxes and radio buttons
  checkedSVG: SQUARE + marks.check,
  unCheckedSVG: Square,
  radioSelectedSVG: DOT_IN_RING,
  radioUnSelectedSVG: Circle,
  checkBoxCheckedCircle: DISC + marks.check,
  checkBoxCheckedSquare: SQUARE + marks.check,
  // People, evaluations, analytics and wallet
  people: Users,
  users: Users,
  skills: Lightbulb,
  module: BookOpen,
  moduleAnalytics: ChartColumn,
  assessments: ClipboardList,
  averageScore: Target,
  leaderBoardUnfilledSVG: Trophy,
  profileThumbnailSVG: CircleUserRound,
  managerWithoutBg: UserRoundCog,
  ojtWithoutBg: UserRoundCheck,
  peerWithoutBg: UsersRound,
  reporteeWithoutBg: Network,
  standaloneSurveyWithoutBg: ClipboardList,
  walletBalance: Wallet,
  walletCredit: ArrowDownLeft,
  walletDebit: ArrowUpRight,
};
