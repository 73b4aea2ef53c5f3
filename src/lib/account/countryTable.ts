/**
 * Countries, one in each line: codes of two and three letters, telephone area codes without "+", codes of mobile
 * networks, and the name in English, simplified and traditional Chinese. From ISO 3166-1 and the assignments of E.164
 * and E.212.
 */
export const COUNTRY_TABLE = `
AD AND 376 213 Andorra; 安道尔; 安道爾
AE ARE 971 424 United Arab Emirates; 阿拉伯联合酋长国; 阿拉伯聯合大公國
AF AFG 93 412 Afghanistan; 阿富汗; 阿富汗
AG ATG 1268 344 Antigua and Barbuda; 安提瓜和巴布达; 安地卡及巴布達
AI AIA 1264 365 Anguilla; 安圭拉; 安奎拉
AL ALB 355 276 Albania; 阿尔巴尼亚; 阿爾巴尼亞
AM ARM 374 283 Armenia; 亚美尼亚; 亞美尼亞
AO AGO 244 631 Angola; 安哥拉; 安哥拉
AQ ATA 672 - Antarctica; 南极洲; 南極洲
AR ARG 54 722 Argentina; 阿根廷; 阿根廷
AS ASM 1684 544 American Samoa; 美属萨摩亚; 美屬薩摩亞
AT AUT 43 232 Austria; 奥地利; 奧地利
AU AUS 61 505 Australia; 澳大利亚; 澳洲
AW ABW 297 363 Aruba; 阿鲁巴; 荷屬阿魯巴
AX ALA 358 244 Åland Islands; 奥兰群岛; 奧蘭群島
AZ AZE 994 400 Azerbaijan; 阿塞拜疆; 亞塞拜然
BA BIH 387 218 Bosnia and Herzegovina; 波斯尼亚和黑塞哥维那; 波士尼亞與赫塞哥維納
BB BRB 1246 342 Barbados; 巴巴多斯; 巴貝多
BD BGD 880 470 Bangladesh; 孟加拉国; 孟加拉
BE BEL 32 206 Belgium; 比利时; 比利時
BF BFA 226 613 Burkina Faso; 布基纳法索; 布吉納法索
BG BGR 359 284 Bulgaria; 保加利亚; 保加利亞
BH BHR 973 426 Bahrain; 巴林; 巴林
BI BDI 257 642 Burundi; 布隆迪; 蒲隆地
BJ BEN 229 616 Benin; 贝宁; 貝南
BL BLM 590 340 Saint Barthélemy; 圣巴泰勒米; 聖巴瑟米
BM BMU 1441 350 Bermuda; 百慕大; 百慕達
BN BRN 673 528 Brunei Darussalam; 文莱; 汶萊
BO BOL 591 736 Bolivia (Plurinational State of); 玻利维亚; 玻利維亞
BQ BES 5997 362 Bonaire, Sint Eustatius and Saba; 荷属加勒比区; 荷蘭加勒比區
BR BRA 55 724 Brazil; 巴西; 巴西
BS BHS 1242 364 Bahamas (The); 巴哈马; 巴哈馬
BT BTN 975 402 Bhutan; 不丹; 不丹
BV BVT 47 - Bouvet Island; 布韦岛; 布威島
BW BWA 267 652 Botswana; 博茨瓦纳; 波札那
BY BLR 375 257 Belarus; 白俄罗斯; 白俄羅斯
BZ BLZ 501 702 Belize; 伯利兹; 貝里斯
CA CAN 1 302 Canada; 加拿大; 加拿大
CC CCK 61 505 Cocos (Keeling) Islands; 科科斯（基林）群岛; 科克斯（基靈）群島
CD COD 243 630 Congo (the Democratic Republic of the); 刚果（金）; 剛果（金夏沙）
CF CAF 236 623 Central African Republic; 中非共和国; 中非共和國
CG COG 242 629 Congo; 刚果（布）; 剛果（布拉薩）
CH CHE 41 228 Switzerland; 瑞士; 瑞士
CI CIV 225 612 Côte d'Ivoire; 科特迪瓦; 象牙海岸
CK COK 682 548 Cook Islands; 库克群岛; 庫克群島
CL CHL 56 730 Chile; 智利; 智利
CM CMR 237 624 Cameroon; 喀麦隆; 喀麥隆
CN CHN 86 460 China; 中国; 中國
CO COL 57 732 Colombia; 哥伦比亚; 哥倫比亞
CR CRI 506 712 Costa Rica; 哥斯达黎加; 哥斯大黎加
CU CUB 53 368 Cuba; 古巴; 古巴
CV CPV 238 625 Cabo Verde; 佛得角; 維德角
CW CUW 5999 362 Curaçao; 库拉索; 庫拉索
CX CXR 61 505 Christmas Island; 圣诞岛; 聖誕島
CY CYP 357 280 Cyprus; 塞浦路斯; 賽普勒斯
CZ CZE 420 230 Czechia; 捷克; 捷克
DE DEU 49 262 Germany; 德国; 德國
DJ DJI 253 638 Djibouti; 吉布提; 吉布地
DK DNK 45 238 Denmark; 丹麦; 丹麥
DM DMA 1767 366 Dominica; 多米尼克; 多米尼克
DO DOM 1809,1829,1849 370 Dominican Republic; 多米尼加共和国; 多明尼加共和國
DZ DZA 213 603 Algeria; 阿尔及利亚; 阿爾及利亞
EC ECU 593 740 Ecuador; 厄瓜多尔; 厄瓜多
EE EST 372 248 Estonia; 爱沙尼亚; 愛沙尼亞
EG EGY 20 602 Egypt; 埃及; 埃及
EH ESH 212 - Western Sahara*; 西撒哈拉; 西撒哈拉
ER ERI 291 657 Eritrea; 厄立特里亚; 厄利垂亞
ES ESP 34 214 Spain; 西班牙; 西班牙
ET ETH 251 636 Ethiopia; 埃塞俄比亚; 衣索比亞
FI FIN 358 244 Finland; 芬兰; 芬蘭
FJ FJI 679 542 Fiji; 斐济; 斐濟
FK FLK 500 750 Falkland Islands [Malvinas]; 福克兰群岛; 福克蘭群島
FM FSM 691 550 Micronesia (Federated States of); 密克罗尼西亚; 密克羅尼西亞
FO FRO 298 288 Faroe Islands; 法罗群岛; 法羅群島
FR FRA 33 208 France; 法国; 法國
GA GAB 241 628 Gabon; 加蓬; 加彭
GB GBR 44 234|235 United Kingdom of Great Britain and Northern Ireland; 英国; 英國
GD GRD 1473 352 Grenada; 格林纳达; 格瑞那達
GE GEO 995 282 Georgia; 格鲁吉亚; 喬治亞
GF GUF 594 340 French Guiana; 法属圭亚那; 法屬圭亞那
GG GGY 44 234 Guernsey; 根西岛; 根息
GH GHA 233 620 Ghana; 加纳; 迦納
GI GIB 350 266 Gibraltar; 直布罗陀; 直布羅陀
GL GRL 299 290 Greenland; 格陵兰; 格陵蘭
GM GMB 220 607 Gambia; 冈比亚; 甘比亞
GN GIN 224 611 Guinea; 几内亚; 幾內亞
GP GLP 590 340 Guadeloupe; 瓜德罗普; 瓜地洛普
GQ GNQ 240 627 Equatorial Guinea; 赤道几内亚; 赤道幾內亞
GR GRC 30 202 Greece; 希腊; 希臘
GS SGS 500 - South Georgia and the South Sandwich Islands; 南乔治亚和南桑威奇群岛; 南喬治亞與南三明治群島
GT GTM 502 704 Guatemala; 危地马拉; 瓜地馬拉
GU GUM 1671 310 Guam; 关岛; 關島
GW GNB 245 632 Guinea-Bissau; 几内亚比绍; 幾內亞比索
GY GUY 592 738 Guyana; 圭亚那; 蓋亞那
HK HKG 852 454 Hong Kong; 中国香港特别行政区; 中國香港特別行政區
HM HMD 61 - Heard Island and McDonald Islands; 赫德岛和麦克唐纳群岛; 赫德島及麥唐納群島
HN HND 504 708 Honduras; 洪都拉斯; 宏都拉斯
HR HRV 385 219 Croatia; 克罗地亚; 克羅埃西亞
HT HTI 509 372 Haiti; 海地; 海地
HU HUN 36 216 Hungary; 匈牙利; 匈牙利
ID IDN 62 510 Indonesia; 印度尼西亚; 印尼
IE IRL 353 272 Ireland; 爱尔兰; 愛爾蘭
IL ISR 972 425 Israel; 以色列; 以色列
IM IMN 44 234 Isle of Man; 马恩岛; 曼島
IN IND 91 404|405 India; 印度; 印度
IO IOT 246 995 British Indian Ocean Territory; 英属印度洋领地; 英屬印度洋領地
IQ IRQ 964 418 Iraq; 伊拉克; 伊拉克
IR IRN 98 432 Iran (Islamic Republic of); 伊朗; 伊朗
IS ISL 354 274 Iceland; 冰岛; 冰島
IT ITA 39 222 Italy; 意大利; 義大利
JE JEY 44 234 Jersey; 泽西岛; 澤西島
JM JAM 1876 338 Jamaica; 牙买加; 牙買加
JO JOR 962 416 Jordan; 约旦; 約旦
JP JPN 81 440|441 Japan; 日本; 日本
KE KEN 254 639 Kenya; 肯尼亚; 肯亞
KG KGZ 996 437 Kyrgyzstan; 吉尔吉斯斯坦; 吉爾吉斯
KH KHM 855 456 Cambodia; 柬埔寨; 柬埔寨
KI KIR 686 545 Kiribati; 基里巴斯; 吉里巴斯
KM COM 269 654 Comoros; 科摩罗; 葛摩
KN KNA 1869 356 Saint Kitts and Nevis; 圣基茨和尼维斯; 聖克里斯多福及尼維斯
KP PRK 850 467 Korea (the Democratic People's Republic of); 朝鲜; 北韓
KR KOR 82 450 Korea (the Republic of); 韩国; 南韓
KW KWT 965 419 Kuwait; 科威特; 科威特
KY CYM 1345 346 Cayman Islands; 开曼群岛; 開曼群島
KZ KAZ 7 401 Kazakhstan; 哈萨克斯坦; 哈薩克
LA LAO 856 457 Lao People's Democratic Republic; 老挝; 寮國
LB LBN 961 415 Lebanon; 黎巴嫩; 黎巴嫩
LC LCA 1758 358 Saint Lucia; 圣卢西亚; 聖露西亞
LI LIE 423 295 Liechtenstein; 列支敦士登; 列支敦斯登
LK LKA 94 413 Sri Lanka; 斯里兰卡; 斯里蘭卡
LR LBR 231 618 Liberia; 利比里亚; 賴比瑞亞
LS LSO 266 651 Lesotho; 莱索托; 賴索托
LT LTU 370 246 Lithuania; 立陶宛; 立陶宛
LU LUX 352 270 Luxembourg; 卢森堡; 盧森堡
LV LVA 371 247 Latvia; 拉脱维亚; 拉脫維亞
LY LBY 218 606 Libya; 利比亚; 利比亞
MA MAR 212 604 Morocco; 摩洛哥; 摩洛哥
MC MCO 377 212 Monaco; 摩纳哥; 摩納哥
MD MDA 373 259 Moldova (the Republic of); 摩尔多瓦; 摩爾多瓦
ME MNE 382 297 Montenegro; 黑山; 蒙特內哥羅
MF MAF 590 340 Saint Martin (French part); 法属圣马丁; 法屬聖馬丁
MG MDG 261 646 Madagascar; 马达加斯加; 馬達加斯加
MH MHL 692 551 Marshall Islands; 马绍尔群岛; 馬紹爾群島
MK MKD 389 294 North Macedonia; 北马其顿; 北馬其頓
ML MLI 223 610 Mali; 马里; 馬利
MM MMR 95 414 Myanmar; 缅甸; 緬甸
MN MNG 976 428 Mongolia; 蒙古; 蒙古
MO MAC 853 455 Macao; 中国澳门特别行政区; 中國澳門特別行政區
MP MNP 1670 310 Northern Mariana Islands; 北马里亚纳群岛; 北馬利安納群島
MQ MTQ 596 340 Martinique; 马提尼克; 馬丁尼克
MR MRT 222 609 Mauritania; 毛里塔尼亚; 茅利塔尼亞
MS MSR 1664 354 Montserrat; 蒙特塞拉特; 蒙哲臘
MT MLT 356 278 Malta; 马耳他; 馬爾他
MU MUS 230 617 Mauritius; 毛里求斯; 模里西斯
MV MDV 960 472 Maldives; 马尔代夫; 馬爾地夫
MW MWI 265 650 Malawi; 马拉维; 馬拉威
MX MEX 52 334 Mexico; 墨西哥; 墨西哥
MY MYS 60 502 Malaysia; 马来西亚; 馬來西亞
MZ MOZ 258 643 Mozambique; 莫桑比克; 莫三比克
NA NAM 264 649 Namibia; 纳米比亚; 納米比亞
NC NCL 687 546 New Caledonia; 新喀里多尼亚; 新喀里多尼亞
NE NER 227 614 Niger; 尼日尔; 尼日
NF NFK 672 505 Norfolk Island; 诺福克岛; 諾福克島
NG NGA 234 621 Nigeria; 尼日利亚; 奈及利亞
NI NIC 505 710 Nicaragua; 尼加拉瓜; 尼加拉瓜
NL NLD 31 204 Netherlands (Kingdom of the); 荷兰; 荷蘭
NO NOR 47 242 Norway; 挪威; 挪威
NP NPL 977 429 Nepal; 尼泊尔; 尼泊爾
NR NRU 674 536 Nauru; 瑙鲁; 諾魯
NU NIU 683 555 Niue; 纽埃; 紐埃島
NZ NZL 64 530 New Zealand; 新西兰; 紐西蘭
OM OMN 968 422 Oman; 阿曼; 阿曼
PA PAN 507 714 Panama; 巴拿马; 巴拿馬
PE PER 51 716 Peru; 秘鲁; 秘魯
PF PYF 689 547 French Polynesia; 法属波利尼西亚; 法屬玻里尼西亞
PG PNG 675 537 Papua New Guinea; 巴布亚新几内亚; 巴布亞紐幾內亞
PH PHL 63 515 Philippines; 菲律宾; 菲律賓
PK PAK 92 410 Pakistan; 巴基斯坦; 巴基斯坦
PL POL 48 260 Poland; 波兰; 波蘭
PM SPM 508 308 Saint Pierre and Miquelon; 圣皮埃尔和密克隆群岛; 聖皮埃與密克隆群島
PN PCN 64 - Pitcairn; 皮特凯恩群岛; 皮特肯群島
PR PRI 1787,1939 330 Puerto Rico; 波多黎各; 波多黎各
PS PSE 970 425 Palestine, State of; 巴勒斯坦领土; 巴勒斯坦自治區
PT PRT 351 268 Portugal; 葡萄牙; 葡萄牙
PW PLW 680 552 Palau; 帕劳; 帛琉
PY PRY 595 744 Paraguay; 巴拉圭; 巴拉圭
QA QAT 974 427 Qatar; 卡塔尔; 卡達
RE REU 262 647 Réunion; 留尼汪; 留尼旺
RO ROU 40 226 Romania; 罗马尼亚; 羅馬尼亞
RS SRB 381 220 Serbia; 塞尔维亚; 塞爾維亞
RU RUS 7 250 Russian Federation; 俄罗斯; 俄羅斯
RW RWA 250 635 Rwanda; 卢旺达; 盧安達
SA SAU 966 420 Saudi Arabia; 沙特阿拉伯; 沙烏地阿拉伯
SB SLB 677 540 Solomon Islands; 所罗门群岛; 索羅門群島
SC SYC 248 633 Seychelles; 塞舌尔; 塞席爾
SD SDN 249 634 Sudan; 苏丹; 蘇丹
SE SWE 46 240 Sweden; 瑞典; 瑞典
SG SGP 65 525 Singapore; 新加坡; 新加坡
SH SHN 290 658 Saint Helena, Ascension and Tristan da Cunha; 圣赫勒拿; 聖赫勒拿島
SI SVN 386 293 Slovenia; 斯洛文尼亚; 斯洛維尼亞
SJ SJM 4779 242 Svalbard and Jan Mayen; 斯瓦尔巴和扬马延; 挪威屬斯瓦巴及尖棉
SK SVK 421 231 Slovakia; 斯洛伐克; 斯洛伐克
SL SLE 232 619 Sierra Leone; 塞拉利昂; 獅子山
SM SMR 378 292 San Marino; 圣马力诺; 聖馬利諾
SN SEN 221 608 Senegal; 塞内加尔; 塞內加爾
SO SOM 252 637 Somalia; 索马里; 索馬利亞
SR SUR 597 746 Suriname; 苏里南; 蘇利南
SS SSD 211 659 South Sudan; 南苏丹; 南蘇丹
ST STP 239 626 Sao Tome and Principe; 圣多美和普林西比; 聖多美普林西比
SV SLV 503 706 El Salvador; 萨尔瓦多; 薩爾瓦多
SX SXM 1721 362 Sint Maarten (Dutch part); 荷属圣马丁; 荷屬聖馬丁
SY SYR 963 417 Syrian Arab Republic; 叙利亚; 敘利亞
SZ SWZ 268 653 Eswatini; 斯威士兰; 史瓦帝尼
TC TCA 1649 376 Turks and Caicos Islands; 特克斯和凯科斯群岛; 土克斯及開科斯群島
TD TCD 235 622 Chad; 乍得; 查德
TF ATF 262 - French Southern Territories; 法属南部领地; 法屬南部屬地
TG TGO 228 615 Togo; 多哥; 多哥
TH THA 66 520 Thailand; 泰国; 泰國
TJ TJK 992 436 Tajikistan; 塔吉克斯坦; 塔吉克
TK TKL 690 554 Tokelau; 托克劳; 托克勞群島
TL TLS 670 514 Timor-Leste; 东帝汶; 東帝汶
TM TKM 993 438 Turkmenistan; 土库曼斯坦; 土庫曼
TN TUN 216 605 Tunisia; 突尼斯; 突尼西亞
TO TON 676 539 Tonga; 汤加; 東加
TR TUR 90 286 Türkiye; 土耳其; 土耳其
TT TTO 1868 374 Trinidad and Tobago; 特立尼达和多巴哥; 千里達及托巴哥
TV TUV 688 553 Tuvalu; 图瓦卢; 吐瓦魯
TW TWN 886 466 Taiwan (Province of China); 台湾; 台灣
TZ TZA 255 640 Tanzania, the United Republic of; 坦桑尼亚; 坦尚尼亞
UA UKR 380 255 Ukraine; 乌克兰; 烏克蘭
UG UGA 256 641 Uganda; 乌干达; 烏干達
UM UMI 1 - United States Minor Outlying Islands; 美国本土外小岛屿; 美國本土外小島嶼
US USA 1 310|311|312|313|314|315|316 United States of America; 美国; 美國
UY URY 598 748 Uruguay; 乌拉圭; 烏拉圭
UZ UZB 998 434 Uzbekistan; 乌兹别克斯坦; 烏茲別克
VA VAT 379 225 Holy See; 梵蒂冈; 梵蒂岡
VC VCT 1784 360 Saint Vincent and the Grenadines; 圣文森特和格林纳丁斯; 聖文森及格瑞那丁
VE VEN 58 734 Venezuela (Bolivarian Republic of); 委内瑞拉; 委內瑞拉
VG VGB 1284 348 Virgin Islands (British); 英属维尔京群岛; 英屬維京群島
VI VIR 1340 332 Virgin Islands (U.S.); 美属维尔京群岛; 美屬維京群島
VN VNM 84 452 Viet Nam; 越南; 越南
VU VUT 678 541 Vanuatu; 瓦努阿图; 萬那杜
WF WLF 681 543 Wallis and Futuna; 瓦利斯和富图纳; 瓦利斯群島和富圖那群島
WS WSM 685 549 Samoa; 萨摩亚; 薩摩亞
YE YEM 967 421 Yemen; 也门; 葉門
YT MYT 262 647 Mayotte; 马约特; 馬約特島
ZA ZAF 27 655 South Africa; 南非; 南非
ZM ZMB 260 645 Zambia; 赞比亚; 尚比亞
ZW ZWE 263 648 Zimbabwe; 津巴布韦; 辛巴威
`;
