// The cities that a flight can start from or go to.

export interface AirportCity {
  /**
   * The key into the table of airports below, so a name spelled differently there would fall back
   * to the default airport.
   */
  city: string
  /** What a search sends. Two cities with one code count as the same. */
  airport_code: string
  timezone: '480'
  /**
   * Set on the rows of CityList only, as is al. The rows of HotCity have desc instead.
   */
  ccity?: '中国'
  desc?: string
  /** Its airports, by name and code. */
  al?: { n: string; c: string }[]
}

/**
 * Each entry is a name with its three-letter code right behind it, and commas part the entries.
 * The order here is the order of HotCity.
 */
const hot =
  '北京PEK,上海SHA,成都CTU,广州CAN,重庆CKG,西安SIA,昆明KMG,深圳SZX,郑州CGO,哈尔滨HRB,海口HAK,杭州HGH,三亚SYX,乌鲁木齐URC,青岛TAO,南京NKG,天津TSN,贵阳KWE,沈阳SHE,厦门XMN'

/**
 * A city may stand under two letters, as 香港HKG does under H and X, and two names may share a code,
 * as 达县 and 达州 share DAX. So neither name nor code is unique across the groups.
 */
const byLetter = {
  A: '澳门MFM,阿里NGQ,安康AKA,阿克苏AKU,阿勒泰AAT,安庆AQG,鞍山AOG,安顺AVA,阿尔山YIE,阿拉善左旗AXF,阿拉善右旗RHT',
  B: '北京PEK,包头BAV,北海BHY,保山BSD,白山NBS,白城DBC,百色AEB,博乐BPL,巴彦淖尔RLK,巴中BZX,毕节BFJ',
  C: '重庆CKG,成都CTU,长治CIH,长春CGQ,长白山NBS,常德CGD,赤峰CIF,长沙CSX,朝阳CHG,常州CZX,池州JUH,承德CDE,昌都BPX,沧源CWJ',
  D: '大连DLC,敦煌DNH,大理DLU,迪庆DIG,大同DAT,丹东DDG,大庆DQA,达县DAX,东营DOY,德宏LUM,稻城DCY,达州DAX,德令哈HXD',
  E: '恩施ENH,鄂尔多斯DSN,二连浩特ERL,额济纳旗 EJN',
  F: '佛山FUO,富蕴FYN,阜阳FUG,福州FOC,抚远FYJ',
  G: '广州CAN,桂林KWL,贵阳KWE,格尔木GOQ,广元GYS,赣州KOW,固原GYU,高雄KHH,光化LHK,广汉GHN,果洛GMQ',
  H: '哈尔滨HRB,杭州HGH,黄山TXN,海口HAK,香港HKG,呼和浩特HET,汉中HZG,海拉尔HLD,邯郸HDG,合肥HFE,黑河HEK,怀化HJJ,哈密HMI,和田HTN,黄岩HYN,衡阳HNY',
  J: '九江JIU,九寨沟JZH,济南TNA,鸡西JXA,吉林JIL,景德镇JDZ,井冈山JGS,景洪JHG,佳木斯JMU,济宁JNG,嘉峪关JGN,锦州JNZ,九华山JUH,揭阳SWA,加格达奇JGD,金昌JIC',
  K: '昆明KMG,喀什KHG,克拉玛依KRY,库车KCA,库尔勒KRL,凯里KJH,喀纳斯KJI,康定KGT',
  L: '丽江LJG,拉萨LXA,兰州LHW,林芝LZY,临汾LFQ,龙岩LCX,洛阳LYA,连云港LYG,柳州LZH,泸州LZO,梁平LIA,临沂LYI,六盘水LPF,林西LXI,临沧LNJ,连城LCX',
  M: '澳门MFM,牡丹江MDG,漠河OHE,绵阳MIG,满洲里NZH,梅州MXZ,芒市LUM,马公MZG,梅县MXZ,马祖MFK',
  N: '南京NKG,南通NTG,宁波NGB,南昌KHN,南充NAO,南宁NNG,南阳NNY,宁蒗NLH,那拉提NLT,南竿LZN',
  P: '攀枝花PZI,普洱SYM,普陀山HSN,澎湖列岛MZG',
  Q: '青岛TAO,琼海BAR,秦皇岛BPE,齐齐哈尔NDG,且末IQM,庆阳IQN,泉州JJN,衢州JUZ,黔江JIQ,祁连HBQ',
  R: '日喀则RKZ,日照RIZ,若羌RQA',
  S: '上海SHA,深圳SZX,三亚SYX,上饶SQD,石河子SHF,石家庄SJW,思茅SYM,三明SQJ,沙市SHS,石狮JJN,汕头SWA,沈阳SHE,十堰WDS,神农架HPG,邵阳WGN,松原YSQ',
  T: '天津TSN,太原TYN,塔城TCG,通化TNH,通辽TGO,天水THQ,唐山TVS,台州HYN,泰州YTY,台北TPE,铜仁TEN,腾冲TCZ,台南TNN,台东TTT,台中RMQ,吐鲁番TLQ',
  W: '无锡WUX,武夷山WUS,乌鲁木齐URC,潍坊WEF,武汉WUH,威海WEH,乌兰浩特HLH,万州WXN,温州WNZ,梧州WUZ,乌海WUA,文山WNH,乌兰察布UCB',
  X: '西安SIA,厦门XMN,西双版纳JHG,香港HKG,西宁XNN,西昌XIC,襄阳XFN,夏河GXH,锡林浩特XIL,信阳XAI,徐州XUZ,忻州WUT,香格里拉DIG,咸宁IUO,兴义ACX,新源NLT',
  Y: '扬州YTY,伊犁YIN,银川INC,延安ENY,运城YCU,宜宾YBP,宜昌YIH,伊春LDS,宜春YIC,延吉YNJ,榆林UYN,伊宁YIN,烟台YNT,义乌YIW,岳阳YYA,永州LLF',
  Z: '舟山HSN,张家界DYG,珠海ZUH,湛江ZHA,张家口ZQZ,中山ZGN,昭通ZAT,中卫ZHY,遵义新舟ZYI,郑州CGO,张掖YZY,扎兰屯NZL,芷江HJJ,遵义茅台WMT',
}

/** A name without a code has its city's. Other cities have one airport, named after them. */
const airports: Record<string, string> = {
  北京: '南苑机场:NAY 首都国际机场 大兴国际机场:PKX',
  上海: '浦东国际机场:PVG 虹桥国际机场',
  台北: '桃园中正国际机场 台北松山机场:TSA 桃园机场',
  西安: '咸阳国际机场:XIY',
  北海: '福城机场 福成机场',
  博乐: '新疆博乐机场 博乐机场',
  大同: '大同机场 大同云冈机场',
  东营: '永安机场 胜利机场',
  香港: '赤腊角国际机场 香港国际机场',
  呼和浩特: '浩特白塔机场 白塔国际机场',
  汉中: '西关机场 城固机场',
  合肥: '骆岗机场 新桥国际机场',
  锦州: '小岭子机场 锦州湾机场',
  昆明: '巫家坝国际机场 长水国际机场',
  泸州: '兰田坝机场 云龙机场',
  芒市: '芒市机场 德宏芒市机场',
  黔江: '重庆黔江舟白机场 黔江舟白机场 黔江武陵山机场',
  汕头: '外砂国际机场 揭阳潮汕机场',
  台州: '路桥国际机场 路桥机场',
  铜仁: '铜仁大兴机场 铜仁凤凰机场',
  无锡: '硕放机场 无锡苏南硕放国际机场 无锡硕放机场',
  温州: '永强国际机场 温州龙湾国际机场',
  西双版纳: '西双版纳机场 嘎洒国际机场',
  扬州: '扬州泰州机场 泰州机场',
  烟台: '莱山机场 蓬莱国际机场',
  珠海: '三灶机场 金湾机场',
  遵义新舟: '遵义机场 新舟机场',
}

/**
 * Cuts the last three characters off as the code: 北京PEK gives 北京 and PEK. A code of any other
 * length would spoil the name as well.
 */
const rows = (names: string) =>
  names.split(',').map(row => ({ city: row.slice(0, -3), airport_code: row.slice(-3), timezone: '480' as const }))

/**
 * Adds the airports to a copy of the row. 北京 gets three: 南苑机场 with NAY, 首都国际机场 with the city's own
 * PEK, and 大兴国际机场 with PKX.
 */
function withAirports(row: AirportCity): AirportCity {
  // A city that the table lacks gets one airport, as 安康 gets 安康机场. Spaces part the entries, so the
  // trim matters: 额济纳旗 keeps the space before its code, and would otherwise come out as two
  // airports.
  const al = (airports[row.city] ?? `${row.city.trim()}机场`).split(' ').map(entry => {
    // The default for c applies when the entry has no colon, since the split then gives one part
    // only.
    const [n = '', c = row.airport_code] = entry.split(':')
    return { n, c }
  })
  return { ...row, ccity: '中国', al }
}

export const HotCity: AirportCity[] = rows(hot).map(row => ({ ...row, desc: '' }))
/**
 * The name must be one of those in hot. For any other one this gives undefined, which the type
 * does not show.
 */
export const hotCityNamed = (name: string) => HotCity.find(one => one.city === name)!

/**
 * The groups keep the order of byLetter, with the letter as p and its cities as cl.
 */
export const CityList = Object.entries(byLetter).map(([p, names]) => ({ p, cl: rows(names).map(withAirports) }))
