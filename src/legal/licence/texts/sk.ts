/*
 * Supplies the Slovak end-user licence as one constant array, in which each inner array is a row
 * of text: a heading, a paragraph or a lettered clause. Most rows are a single string; four are
 * split so that values from the shared links object sit in mid-sentence, which keeps addresses out
 * of the translated prose. Those values are read once, when the module loads, and the array is
 * then complete, with no function to call. Row order is the reading order of the contract, and
 * articles refer to each other by numbers typed into the text, so order and numbering have to
 * change together.
 */
import { links, type Wording } from '../../wording';

/**
 * Index 0 is an empty row, so the title is at index 1 and article 2 at index 7. Unnumbered rows
 * shift later articles: article 7 is at index 13, and article 21, after the separate clauses of 19
 * and 20, at index 37. Inserting an article means correcting typed references such as 22, 23, 25
 * and 37, plus the survival row before article 19, which lists 10, 17 to 21, 24 and 36 to 40.
 * Strings around a link carry their own spaces and full stop, so trimming one would join words to
 * the address. Softvér, Zariadenie and Obsah are defined in article 1; keep their capitals.
 */
export const sk: Wording = [
  [],
  ['LICENČNÁ ZMLUVA S KONCOVÝM POUŽÍVATEĽOM'],
  [
    'UPOZORNENIE NA RIEŠENIE SPOROV. Táto zmluva sa uzatvára medzi vami a spoločnosťou, ktorá je na vašom zariadení a jeho obale uvedená ako výrobca („my“, „nás“, „náš“). Ak sa nezhodneme, platí článok 37: najprv spolu hľadáme riešenie a až potom môže rozhodnúť súd. Skôr než zmluvu prijmete, pozorne si tento článok prečítajte.',
  ],
  [
    '1. PREDMET ZMLUVY. Zmluva sa vzťahuje na túto aplikáciu, softvér bežiaci vo vašom úložnom zariadení, online služby, ktoré ich spájajú, a všetky aktualizácie a návody, ktoré k nim poskytujeme. Spolu ich nazývame „Softvér“. „Zariadenie“ je naše úložné zariadenie, ktoré so Softvérom používate. „Obsah“ sú fotografie, videá, dokumenty a iné súbory, ktoré vy alebo vami pozvaní ľudia uchovávate v Zariadení alebo posielate cez Softvér. Softvér sa vám poskytuje na základe licencie, nepredáva sa. Na samotné Zariadenie sa vzťahuje osobitná obmedzená záruka.',
  ],
  [
    'ŤUKNUTÍM NA „SÚHLASÍM“ ALEBO INŠTALÁCIOU ČI POUŽÍVANÍM SOFTVÉRU TÚTO ZMLUVU PRIJÍMATE. ZÁROVEŇ POTVRDZUJETE, ŽE STE SI PREČÍTALI NAŠE VYHLÁSENIE O OCHRANE SÚKROMIA NA ADRESE ',
    links.privacyInCapitals,
    ' A ŽE BUDETE DODRŽIAVAŤ NAŠE ZÁSADY PRIJATEĽNÉHO POUŽÍVANIA NA ADRESE ',
    links.conductInCapitals,
    '.',
  ],
  [
    'AK ZMLUVU NEPRIJÍMATE, SOFTVÉR NEINŠTALUJTE ANI NEPOUŽÍVAJTE. ZARIADENIE POTOM MÔŽETE VRÁTIŤ PREDAJCOVI PODĽA JEHO PODMIENOK VRÁTENIA A PRÁVA, KTORÝM SA VÁŠ NÁKUP RIADI.',
  ],
  [
    'Zmluvu môžete prijať, len ak ste dosiahli vek, v ktorom možno v mieste vášho bydliska uzavrieť záväznú zmluvu. Inak si ju musí prečítať a prijať ju za vás rodič alebo iný zákonný zástupca. Ak Softvér používate pre podnik alebo inú organizáciu, prijímate zmluvu v jej mene a potvrdzujete, že ste na to oprávnení; „vy“ potom znamená aj túto organizáciu.',
  ],
  [
    '2. VAŠA LICENCIA. Kým dodržiavate zmluvu, smiete Softvér inštalovať a používať v telefónoch, tabletoch a počítačoch, ktoré vlastníte alebo ovládate, a vo svojom Zariadení na ukladanie, prezeranie, zdieľanie a ochranu Obsahu. Toto oprávnenie je osobné, bezodplatné a nevýhradné a odňať ho možno len podľa článku 23. Smiete si vyhotoviť jednu záložnú kópiu inštalovateľného Softvéru. Ponechávame si všetky práva, ktoré vám zmluva výslovne nepriznáva.',
  ],
  [
    '3. SÚKROMIE. Softvér na svoju činnosť potrebuje niektoré informácie o vás, vašom Zariadení a spôsobe používania. Naše vyhlásenie o ochrane súkromia uvádza, čo zhromažďujeme, prečo, ako dlho to uchovávame a aké máte možnosti. Prečítať si ho môžete na adrese ',
    links.privacy,
    '. Váš Obsah zostáva vo vašom Zariadení. Nenazeráme doň, ibaže nás o to požiadate, napríklad pri žiadosti o podporu, alebo nám to ukladá zákon.',
  ],
  [
    '4. PRIJATEĽNÉ POUŽÍVANIE. Zodpovedáte za to, čo so Softvérom robíte vy a vami pozvaní ľudia. Zaväzujete sa dodržiavať naše zásady prijateľného používania, ktoré sú súčasťou zmluvy a sú dostupné na adrese ',
    links.conduct,
    '. Softvér najmä nepoužívajte na porušovanie zákona, poškodzovanie či obťažovanie iných, šírenie škodlivých programov ani na ukladanie či zdieľanie materiálov, na ktoré nemáte práva.',
  ],
  [
    '5. AKTUALIZÁCIE. Môžeme poskytovať aktualizácie, ktoré opravujú chyby, odstraňujú bezpečnostné nedostatky alebo pridávajú, menia či odoberajú funkcie. V záujme bezpečnosti Zariadenia môže Softvér aktualizácie vyhľadávať a inštalovať bez toho, aby sa vás zakaždým pýtal; ak nastavenia Zariadenia umožňujú zvoliť čas, vaša voľba sa rešpektuje. Niektoré funkcie nemusia fungovať, kým sa aktualizácia nenainštaluje. Aktualizácie sú súčasťou Softvéru a zmluva sa vzťahuje aj na ne, ak nemajú vlastné podmienky.',
  ],
  [
    '6. BEZPEČNOSŤ. Usilujeme sa chrániť Softvér pred útokmi, no žiadny pripojený výrobok nie je celkom bez rizika. Prispejte aj vy: zvoľte si silné heslo, ktoré inde nepoužívate, držte ho v tajnosti, včas inštalujte aktualizácie a odoberajte osoby a telefóny, ktoré už nemajú mať prístup. Ak sa domnievate, že niekto použil váš účet bez súhlasu, ihneď nám to oznámte.',
  ],
  [
    'Ak v Softvéri nájdete slabinu, nahláste ju nám skôr než iným, aby sme mohli ochrániť všetkých používateľov. Napíšte na ',
    links.securityMailInCapitals,
    ' alebo postupujte podľa pokynov na adrese ',
    links.security,
    '. Nepodnikneme právne kroky proti nikomu, kto hľadá slabiny v dobrej viere, nezasahuje do cudzích údajov a dá nám primeraný čas na reakciu.',
  ],
  [
    '7. VÁŠ ÚČET. Väčšina funkcií si vyžaduje účet. Zaväzujete sa uvádzať správne údaje, aktualizovať ich a neprezrádzať svoje heslo. Kto Zariadenie nastaví ako prvý, stáva sa jeho vlastníkom a môže ostatných pozývať, schvaľovať a odoberať. Zodpovedáte za všetko, čo sa cez váš účet vykoná, ibaže ste nám jeho zneužitie oznámili alebo sme ho zavinili my.',
  ],
  [
    '8. VÁŠ OBSAH. Obsah patrí vám alebo tomu, kto vám dovolil používať ho. Nenárokujeme si jeho vlastníctvo. Dovoľujete nám Obsah prenášať, konvertovať a zobrazovať len v rozsahu potrebnom pre funkcie, ktoré používate, napríklad na vytvorenie miniatúry, odoslanie súboru do telefónu alebo otvorenie zdieľaného odkazu. Toto dovolenie zaniká vymazaním Obsahu alebo vypnutím funkcie.',
  ],
  [
    '9. ZDIEĽANIE. O tom, kto smie vidieť váš Obsah, rozhodujete vy. Každý, kto dostane zdieľaný odkaz, ho môže otvoriť a poslať ďalej, kým ho neodstránite. Kto si už uložil kópiu, tomu zostane aj po skončení zdieľania. Pred zdieľaním snímok iných ľudí sa uistite, že s tým súhlasia.',
  ],
  [
    '10. ČO NESMIETE. Ak vám zákon nedáva právo, ktoré zmluva nemôže odňať, nesmiete: (a) Softvér kopírovať, predávať, prenajímať, požičiavať ani naň udeľovať sublicencie; (b) meniť ho ani z neho vytvárať odvodené diela; (c) rozoberať ho, dekompilovať ani sa inak pokúšať získať zdrojový kód; (d) obchádzať jeho zabezpečenie alebo technické obmedzenia; (e) odstraňovať oznámenia o autorských právach alebo ochranných známkach; ani (f) používať ho na vytvorenie konkurenčného výrobku.',
  ],
  [
    '11. SOFTVÉR S OTVORENÝM ZDROJOVÝM KÓDOM. Niektoré časti Softvéru sprístupňujú tretie osoby pod licenciami open source. Ak sa takáto licencia od tejto zmluvy líši, platí pre tieto časti namiesto nej. Príslušné oznámenia a postup získania zdrojového kódu, ak naň máte nárok, nájdete v nastaveniach aplikácie a v dokumentácii Zariadenia.',
  ],
  [
    '12. SLUŽBY A APLIKÁCIE TRETÍCH OSÔB. Softvér môže spolupracovať so službami, aplikáciami a prístrojmi, ktoré nevyrábame, ako je cloudové úložisko, z ktorého importujete súbory, alebo televízor, na ktorom prehrávate video. Zodpovedajú za ne ich výrobcovia a ich používanie sa riadi ich podmienkami a pravidlami ochrany súkromia. Môžu sa zmeniť alebo skončiť a s nimi aj funkcie, ktoré od nich závisia.',
  ],
  [
    '13. MAJTE DRUHÚ KÓPIU. Každé úložné zariadenie môže zlyhať, stratiť sa alebo sa poškodiť. Zariadenie s jedinou kópiou Obsahu nie je zálohou. Na inom mieste uchovávajte aspoň jednu ďalšiu kópiu všetkého dôležitého. Pred resetom, opravou, vrátením alebo darovaním Zariadenia skopírujte Obsah, ktorý si chcete ponechať, a potom Zariadenie vymažte.',
  ],
  [
    '14. VZDIALENÝ PRÍSTUP. Aby ste sa k Zariadeniu dostali aj mimo domova, Softvér môže viesť dáta cez naše servery alebo otvoriť spojenie cez váš router. Vzdialený prístup závisí od vášho pripojenia na internet, nastavení siete a služieb, ktoré neovládame. Občas môže byť pomalý alebo nedostupný.',
  ],
  [
    '15. ZMENY ONLINE SLUŽIEB. Online služby alebo ich časti môžeme zmeniť, obmedziť alebo ukončiť, napríklad pre zmenu techniky či zákona, aby sme zabránili zneužitiu alebo preto, že sa skončila podpora Zariadenia. Ak zmena pripraví Zariadenie o niektorú hlavnú funkciu, podľa možnosti vás včas upozorníme, aby ste si mohli Obsah uložiť. Obsah zostáva v Zariadení a v domácej sieti je dostupný, kým to Zariadenie a jeho softvér umožňujú.',
  ],
  [
    '16. NÁKLADY. Softvér je bezplatný, ak pred objednávkou jasne neuvedieme inak. Poskytovateľ internetu alebo mobilný operátor vám môže účtovať dáta, ktoré Softvér odosiela a prijíma. V nastaveniach aplikácie môžete zálohovanie obmedziť na Wi-Fi.',
  ],
  [
    '17. VLASTNÍCTVO. Softvér, jeho vzhľad a naše názvy, logá a ochranné známky patria nám alebo našim poskytovateľom licencií a sú chránené zákonom. Zmluva vám nedáva právo používať naše názvy, logá ani ochranné známky.',
  ],
  [
    '18. VAŠE NÁPADY. Radi si vypočujeme váš názor. Zaslaný návrh môžeme využiť voľne, bezodplatne a bez povinnosti mlčanlivosti. Neposielajte nám nápady, ktoré si chcete nechať pre seba.',
  ],
  ['Články 10, 17 až 21, 24 a 36 až 40 platia aj po ukončení zmluvy.'],
  ['19. ČO NEZARUČUJEME'],
  [
    'a. SOFTVÉR SA POSKYTUJE „TAK, AKO JE“ A „PODĽA DOSTUPNOSTI“. OKREM TOHO, ČO ZMLUVA VÝSLOVNE SĽUBUJE, MY ANI NAŠI DODÁVATELIA NEPOSKYTUJEME ŽIADNE ZÁRUKY, ČI UŽ VÝSLOVNÉ, PREDPOKLADANÉ ALEBO ZÁKONNÉ.',
  ],
  [
    'b. NEPOSKYTUJEME NAJMÄ PREDPOKLADANÚ ZÁRUKU PREDAJNOSTI, USPOKOJIVEJ KVALITY, VHODNOSTI NA URČITÝ ÚČEL, PRÁVNEHO TITULU ANI NEPORUŠENIA PRÁV.',
  ],
  [
    'c. NEZARUČUJEME, ŽE SOFTVÉR BUDE VŽDY DOSTUPNÝ A BEZ CHÝB, ŽE SA KAŽDÁ CHYBA OPRAVÍ ANI ŽE SA OBSAH NIKDY NESTRATÍ ALEBO NEPOŠKODÍ.',
  ],
  [
    'd. NIČ, ČO POVIEME ALEBO NAPÍŠEME MY, NAŠI ZAMESTNANCI ALEBO PREDAJCOVIA, NEZAKLADÁ ZÁRUKU, AK JU VÝSLOVNE PÍSOMNE NEPOTVRDÍME.',
  ],
  ['e. Tieto vylúčenia sa nedotýkajú obmedzenej záruky na Zariadenie ani zákonných práv, ktoré máte ako kupujúci.'],
  ['20. HRANICE NAŠEJ ZODPOVEDNOSTI'],
  [
    'a. MY ANI NAŠI DODÁVATELIA NEZODPOVEDÁME ZA NEPRIAME, NÁHODNÉ, OSOBITNÉ, SANKČNÉ ALEBO NÁSLEDNÉ ŠKODY, UŠLÝ ZISK, STRATU OBCHODNÝCH PRÍLEŽITOSTÍ, STRATU ČI POŠKODENIE OBSAHU ANI ZA NÁKLADY NA JEHO OBNOVU ALEBO NA NÁHRADU SOFTVÉRU.',
  ],
  [
    'b. VO VŠETKÝCH OSTATNÝCH PRÍPADOCH VÁM MY A NAŠI DODÁVATELIA PODĽA TEJTO ZMLUVY ZODPOVEDÁME SPOLU NAJVIAC DO VÝŠKY CENY, KTORÚ STE ZAPLATILI ZA ZARIADENIE, S KTORÝM SOFTVÉR POUŽÍVATE.',
  ],
  [
    'c. TIETO OBMEDZENIA PLATIA BEZ OHĽADU NA PRÁVNY DÔVOD NÁROKU VRÁTANE NEDBANLIVOSTI, A TO AJ VTEDY, AK SME O MOŽNOSTI VZNIKU ŠKODY VEDELI.',
  ],
  [
    'd. Nič v tejto zmluve neobmedzuje ani nevylučuje našu zodpovednosť za smrť alebo ujmu na zdraví spôsobenú našou nedbanlivosťou, za podvod, za škodu spôsobenú úmyselne či z hrubej nedbanlivosti ani za čokoľvek iné, pri čom zákon obmedzenie alebo vylúčenie zodpovednosti nedovoľuje.',
  ],
  [
    '21. NÁROKY TRETÍCH OSÔB. Ak si niekto voči nám uplatní nárok preto, že ste Softvér používali v rozpore so zmluvou, alebo pre Obsah, ktorý ste uložili či zdieľali, zaväzujete sa nahradiť nám vzniknutú škodu a primerané náklady. Ak ste spotrebiteľ, platí to len pri vašom zavinení. O takomto nároku vás bezodkladne upovedomíme a neurovnáme ho na vaše náklady bez toho, aby sme sa vás opýtali.',
  ],
  [
    '22. TRVANIE ZMLUVY. Zmluva sa začína jej prijatím a trvá do ukončenia podľa článku 23. Môžete ju kedykoľvek ukončiť tak, že Softvér vymažete zo svojich telefónov, tabletov a počítačov a prestanete ho používať v Zariadení.',
  ],
  [
    '23. KEDY JU MÔŽEME UKONČIŤ MY. Váš prístup môžeme pozastaviť alebo zmluvu ukončiť, ak ju závažne či opakovane porušujete alebo ak nám to ukladá zákon. Ak nejde o naliehavý dôvod, ako je ohrozenie iných, najprv vám oznámime, čo nie je v poriadku, a poskytneme primeranú lehotu na nápravu.',
  ],
  [
    '24. NÁSLEDKY UKONČENIA. Ukončením zmluvy zaniká vaše oprávnenie používať Softvér a musíte vymazať všetky jeho kópie. Po primeranom čase môžeme vymazať váš účet. Obsahu v Zariadení sa to netýka; skopírujte si ho skôr, než Zariadenie prestanete používať.',
  ],
  [
    '25. ODOVZDANIE ZARIADENIA. Ak Zariadenie predáte alebo darujete, smiete s ním odovzdať aj softvér, ktorý v ňom beží, pod podmienkou, že vymažete svoj Obsah, odoberiete Zariadenie zo svojho účtu, neponecháte si kópie a nový vlastník prijme túto zmluvu. Účet ani licenciu na túto aplikáciu odovzdať nemožno.',
  ],
  [
    '26. VÝVOZ. Predpisy viacerých krajín obmedzujú, kam možno Softvér posielať a kto ho smie používať. Zaväzujete sa ich dodržiavať a potvrdzujete, že nežijete v krajine ani nie ste na zozname osôb, ktorým sa Softvér nesmie dodať.',
  ],
  [
    '27. ORGÁNY VEREJNEJ MOCI. Softvér je komerčný počítačový softvér vyvinutý výlučne zo súkromných prostriedkov. Orgány verejnej moci k nemu získavajú len tie práva, ktoré zmluva dáva každému inému používateľovi.',
  ],
  [
    '28. NEBEZPEČNÉ POUŽITIE. Softvér nie je určený pre situácie, v ktorých by chyba mohla viesť k smrti, zraneniu alebo vážnej škode na majetku či životnom prostredí, ako sú zdravotnícke prístroje, riadenie vozidiel či lietadiel alebo jadrové zariadenia. Tam ho nepoužívajte.',
  ],
  [
    '29. PREDBEŽNÉ VERZIE. Môžeme ponúkať funkcie označené ako testovacie, ukážkové alebo beta. Nemusia fungovať správne a môžu sa zmeniť alebo zmiznúť. Nepoužívajte ich s Obsahom, ktorého inú kópiu nemáte.',
  ],
  [
    '30. OBCHODY S APLIKÁCIAMI. Ak ste si aplikáciu stiahli z obchodu s aplikáciami, zmluvu uzatvárate s nami, nie s prevádzkovateľom obchodu. Prevádzkovateľ za aplikáciu nezodpovedá a nie je povinný ju udržiavať ani podporovať. Musíte dodržiavať aj pravidlá obchodu. Prevádzkovateľ sa môže tohto článku dovolávať a vymáhať ho voči vám.',
  ],
  [
    '31. AUTORSKÉ PRÁVA. Rešpektujte prácu iných. Ak sa domnievate, že niekto cez naše online služby porušuje vaše autorské práva, pošlite nám oznámenie, v ktorom označíte dielo a miesto jeho zdieľania, uvediete svoje kontaktné údaje a potvrdíte správnosť informácií. Môžeme zneprístupniť zdieľaný materiál a zrušiť účty opakovaných porušovateľov.',
  ],
  [
    '32. DETI. Deti smú Softvér používať len so súhlasom a pod dohľadom rodiča alebo iného zákonného zástupcu, ktorý za ich konanie zodpovedá. Vedome nezriaďujeme účty deťom, ktoré nedosiahli vek, od ktorého môžu podľa zákona súhlasiť s použitím svojich údajov.',
  ],
  [
    '33. ZMENY ZMLUVY. Zmluvu môžeme zmeniť, ak sa zmení Softvér alebo zákon. Zmenu, ktorá je pre vás podstatná, vám oznámime v aplikácii alebo e-mailom pred jej účinnosťou a požiadame vás o prijatie nového znenia. Ak ho neprijmete, môžete Softvér prestať používať podľa článku 22. Zmena nikdy nepôsobí spätne.',
  ],
  [
    '34. VZÁJOMNÁ KOMUNIKÁCIA. Oznámenia vám môžeme posielať v aplikácii alebo na e-mailovú adresu vášho účtu. S nami sa spojíte cez stránku pomoci v aplikácii alebo poštou na adrese uvedenej na obale Zariadenia.',
  ],
  [
    '35. POSTÚPENIE ZMLUVY. Zmluvu môžeme postúpiť inej spoločnosti, ktorá Softvér prevezme, ak sa tým neukrátia vaše práva. Vy ju smiete postúpiť len podľa článku 25.',
  ],
  [
    '36. ROZHODNÉ PRÁVO. Zmluva sa riadi právom štátu, v ktorom má sídlo spoločnosť uvedená na Zariadení, s vylúčením kolíznych noriem. Dohovor OSN o zmluvách o medzinárodnej kúpe tovaru sa nepoužije. Ak ste spotrebiteľ, zostáva vám aj ochrana kogentných predpisov štátu vášho bydliska.',
  ],
  [
    '37. RIEŠENIE NEZHÔD. Ak sa niečo pokazí, obráťte sa najprv na nás: väčšinu problémov naša podpora rýchlo vyrieši. Ak spolu nenájdeme riešenie do 60 dní od toho, čo ste nám napísali, ktorákoľvek strana sa môže obrátiť na súd. Ak ste spotrebiteľ, môžete podať žalobu na súde v mieste svojho bydliska a my vás môžeme žalovať len tam. Predpisy, ktoré vám umožňujú obrátiť sa na orgán ochrany spotrebiteľa alebo mediátora, nie sú dotknuté.',
  ],
  [
    '38. ČIASTOČNÁ NEPLATNOSŤ; VZDANIE SA PRÁVA. Ak súd uzná časť zmluvy za neplatnú, zvyšok platí naďalej. Ak právo neuplatníme ihneď, nevzdávame sa ho.',
  ],
  [
    '39. PRÁVA SPOTREBITEĽOV. Články 19 a 20 platia len v rozsahu povolenom zákonom. Mnohé krajiny priznávajú spotrebiteľom práva, ktoré nemožno zmluvou obmedziť ani vylúčiť, a táto zmluva to nerobí. Ak ste spotrebiteľ, zostávajú vám všetky práva podľa predpisov miesta vášho bydliska.',
  ],
  [
    '40. ÚPLNÁ DOHODA. Táto zmluva je spolu so zásadami prijateľného používania úplnou dohodou medzi vami a nami o Softvéri a nahrádza všetky predchádzajúce. Ak bola preložená, platí znenie v jazyku, v ktorom ste ju prijali, pokiaľ právo miesta vášho bydliska neustanovuje inak.',
  ],
];
