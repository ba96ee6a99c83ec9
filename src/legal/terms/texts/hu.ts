/*
 * Supplies the Hungarian terms of service as nested arrays that follow the French and Italian
 * texts section by section, from the centred title to the closing update line. Plain strings hold
 * the body text, strong() marks headings, warnings and the names of policies, and web addresses
 * come from the shared links object instead of being typed into the sentences. Because the clauses
 * keep the same numbers and letters in the three languages, a change of meaning in one has to be
 * carried to the same position in the others. The type annotation checks only the shape of the
 * pieces, not the wording.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Hungarian word order decides where a sentence is split. In points g and h the address stands
 * before "címen", so links.arbitration sits mid-sentence and the next string must begin with a
 * space; elsewhere the address follows a colon and the full stop opens the next string, which
 * keeps it out of the link. Amounts depend on comparisons that must survive editing. The liability
 * cap is the larger of twelve months' payments and 25 dollars: 10 paid gives 25, 40 paid gives 40.
 * Point k pays the larger of the award and 1000 dollars, but only when the award exceeds the last
 * written offer.
 */
export const hu: Wording = [
  [center('A KESTRAVEL SZOLGÁLTATÁSI FELTÉTELEI')],
  [
    strong(
      'FIGYELEM: A 10. PONT ÉRTELMÉBEN A VELÜNK FENNÁLLÓ JOGVITÁIT EGYÉNI, KÖTELEZŐ EREJŰ VÁLASZTOTTBÍRÓSÁGI ELJÁRÁSBAN KELL RENDEZNIE. E PONT KORLÁTOZZA, MIT KÉRHET BÍRÓSÁGTÓL ÉS MEDDIG ÉRVÉNYESÍTHET IGÉNYT, ÉS KIZÁRJA A CSOPORTOS ELJÁRÁSOKAT.',
    ),
  ],
  [
    'E megállapodás Ön, valamint a Halvorn és kapcsolt vállalkozásai (együtt: „HVT” vagy „mi”) között jön létre. Hatálya a Kestravelre, a tárolóeszközéhez készült alkalmazásokat kínáló áruházunkra, valamint a hozzá tartozó szoftverre, weboldalakra és online szolgáltatásokra (a „Szolgáltatások”) terjed ki.',
  ],
  [
    strong(
      'E MEGÁLLAPODÁS ELFOGADÁSÁVAL VAGY A SZOLGÁLTATÁSOK HASZNÁLATÁVAL MAGÁRA NÉZVE KÖTELEZŐNEK ISMERI EL A MEGÁLLAPODÁST ÉS A HVT 5. PONTBAN MEGNEVEZETT ADATVÉDELMI NYILATKOZATÁT. HA NEM ÉRT EGYET, NE HASZNÁLJA A SZOLGÁLTATÁSOKAT.',
    ),
  ],
  [
    'A megállapodást módosíthatjuk. A lényeges változásokról hatálybalépésük előtt értesítjük; a Szolgáltatások további használatával elfogadja őket. A Szolgáltatások használatához legalább 18 évesnek vagy lakóhelye szerint nagykorúnak kell lennie.',
  ],
  [strong('1. A SZOLGÁLTATÁSOK HASZNÁLATA ÉS ANNAK KORLÁTAI')],
  [
    'Amíg betartja e megállapodást, személyes, korlátozott, nem kizárólagos engedélyt adunk a Szolgáltatások olyan tárolóeszközünkkel való használatára, amely az Öné, vagy amelyhez meghívást kapott. Az engedély nem ruházható át.',
  ],
  [
    'A Szolgáltatásokkal alkalmazásokat kereshet, telepíthet és használhat a tárolóeszközén. Egyes alkalmazásokat mi készítünk, másokat harmadik felek. Az alkalmazásokra ezeken felül saját feltételek is vonatkozhatnak.',
  ],
  [
    'A Szolgáltatásokat nem használhatja jogszabálysértésre, mások jogainak megsértésére, kártékony szoftver terjesztésére vagy rendszerekbe való jogosulatlan belépésre. A Szolgáltatásokat nem zavarhatja meg, nem másolhatja, nem értékesítheti tovább és nem fejtheti vissza, kivéve, ha a jogszabály ezt kifejezetten megengedi.',
  ],
  [strong('2. AZ ÁLTALUNK ÉS LICENCADÓINK ÁLTAL FENNTARTOTT JOGOK')],
  [
    'A Szolgáltatásokat használatba adjuk, nem értékesítjük. Mi és licencadóink minden olyan jogot fenntartunk, amelyet e megállapodás nem biztosít Önnek kifejezetten. Saját fájljai az Önéi maradnak.',
  ],
  [strong('3. MÁS GYÁRTÓK ESZKÖZEI')],
  [
    'A Szolgáltatásokhoz más gyártó telefonjára, számítógépére vagy egyéb eszközére lehet szüksége. Ezekért nem felelünk, és nem ígérjük, hogy a Szolgáltatások mindegyikkel működnek.',
  ],
  [strong('4. FRISSÍTÉSEK')],
  [
    'A Szolgáltatásokat és a tárolóeszközén lévő alkalmazásokat automatikusan és értesítés nélkül is frissíthetjük. A frissítés funkciókat adhat hozzá, módosíthat vagy távolíthat el. E megállapodás minden frissítésre kiterjed.',
  ],
  [strong('5. REGISZTRÁCIÓ, SZEMÉLYES ADATOK, FIZETÉS ÉS ADÓK')],
  [
    'A Szolgáltatásokhoz fiók szükséges, amelynek adatait pontosan kell tartania. Fiókjáról, eszközéről és a Szolgáltatások használatáról a ',
    strong('HVT adatvédelmi nyilatkozata'),
    ' szerint gyűjtünk adatokat, amely itt olvasható: ',
    links.privacyStatement,
    '. Ha más gyártó alkalmazását engedélyezi, átadjuk neki az alkalmazáshoz szükséges adatokat, amennyiben a ',
    strong('HVT adatvédelmi nyilatkozata'),
    ' ezt lehetővé teszi. A gyártó adatkezelésére a saját szabályzata irányadó, nem a ',
    strong('HVT adatvédelmi nyilatkozata'),
    '.',
  ],
  [
    'Egyes alkalmazások díjkötelesek. A fizetést külső fizetési szolgáltató kezeli a saját feltételei szerint. A vásárlás végleges, ha a jogszabály vagy az ajánlat másként nem rendelkezik.',
  ],
  [
    'A vásárlásait és a Szolgáltatások használatát terhelő adókat és illetékeket Ön viseli, a jövedelmünket terhelő adók kivételével.',
  ],
  [strong('6. BEJELENTKEZÉSI ADATAI')],
  [
    'Felhasználónevét és jelszavát tartsa titokban. Ön felel azért, ami a fiókjával történik. Haladéktalanul értesítsen minket, ha úgy véli, hogy valaki engedélye nélkül használta.',
  ],
  [strong('7. MÁSOK TARTALMAI ÉS SZOLGÁLTATÁSAI')],
  [
    'A Szolgáltatások mások tartalmaihoz, alkalmazásaihoz és szolgáltatásaihoz vezethetnek, amelyeket nem ellenőrzünk és nem hagyunk jóvá. A jogsértési bejelentésekre válaszolunk, és az ismételt jogsértők fiókját megszüntethetjük a ',
    strong('HVT szerzői jogi szabályzata'),
    ' szerint, amely itt olvasható: ',
    links.copyright,
    '.',
  ],
  [
    'Mi döntjük el, mások mely alkalmazásait kínáljuk, és ezeket bármikor korlátozhatjuk vagy visszavonhatjuk. Nem ígérjük, hogy egy alkalmazás elérhető marad.',
  ],
  [strong('8. A SZAVATOSSÁG KIZÁRÁSA')],
  [
    'A JOGSZABÁLYOK ÁLTAL MEGENGEDETT MÉRTÉKBEN A SZOLGÁLTATÁSOKAT „ADOTT ÁLLAPOTUKBAN” ÉS „ELÉRHETŐSÉGÜK SZERINT” NYÚJTJUK. SEM KIFEJEZETT, SEM HALLGATÓLAGOS SZAVATOSSÁGOT NEM VÁLLALUNK, ÍGY A FORGALOMKÉPESSÉGÉRT, AZ ADOTT CÉLRA VALÓ ALKALMASSÁGÉRT ÉS A JOGSÉRTÉS HIÁNYÁÉRT SEM.',
  ],
  [
    'NEM ÍGÉRJÜK, HOGY A SZOLGÁLTATÁSOK FOLYAMATOSAK, BIZTONSÁGOSAK VAGY HIBAMENTESEK LESZNEK. ŐRIZZEN KÜLÖN MÁSOLATOT A FÁJLJAIRÓL. EZ NEM ÉRINTI JOGSZABÁLYON ALAPULÓ FOGYASZTÓI JOGAIT.',
  ],
  [strong('9. A FELELŐSSÉG KORLÁTOZÁSA')],
  [
    'A JOGSZABÁLYOK ÁLTAL MEGENGEDETT MÉRTÉKBEN MI ÉS LICENCADÓINK NEM FELELÜNK A SZOLGÁLTATÁSOKBÓL EREDŐ KÖZVETETT, JÁRULÉKOS VAGY KÖVETKEZMÉNYI KÁRÉRT, ADATVESZTÉSÉRT VAGY ELMARADT HASZONÉRT.',
  ],
  [
    'TELJES FELELŐSSÉGÜNK AZ IGÉNYT MEGELŐZŐ TIZENKÉT HÓNAPBAN A SZOLGÁLTATÁSOKÉRT FIZETETT ÖSSZEGRE, VAGY HA AZ TÖBB, 25 USA-DOLLÁRRA KORLÁTOZÓDIK. EZ NEM KORLÁTOZZA A JOGSZABÁLY SZERINT NEM KORLÁTOZHATÓ FELELŐSSÉGET.',
  ],
  [strong('10. JOGVITÁK ÉS VÁLASZTOTTBÍRÓSÁG')],
  [
    strong('a. Jogviták.'),
    ' „Jogvita” a Szolgáltatásokkal vagy e megállapodással kapcsolatban köztünk felmerülő minden igény vagy nézeteltérés, jogalapjától függetlenül. ',
    strong(
      'A SZELLEMI TULAJDONJOGOK ÉRVÉNYESSÉGÉVEL VAGY MEGSÉRTÉSÉVEL KAPCSOLATOS IGÉNYEK NEM MINŐSÜLNEK JOGVITÁNAK.',
    ),
  ],
  [
    strong('b. A Jogvita bejelentése.'),
    ' A Jogvitát kezdeményező félnek előbb írásban közölnie kell a másikkal nevét, címét, a tényeket és követelését. Jogi osztályunknak az eszköz csomagolásán szereplő címre írjon. A felek ezután 60 napig békés rendezésre törekszenek.',
  ],
  [
    strong('c. Kötelező választottbíráskodás.'),
    ' Az így nem rendezett Jogvitát pártatlan választottbíró dönti el. ',
    strong('ÖN ÉS MI LEMONDUNK ARRÓL A JOGRÓL, HOGY A JOGVITÁT BÍRÓ VAGY ESKÜDTSZÉK DÖNTSE EL.'),
    ' Az ítélet végleges, és bármely illetékes bíróság végrehajthatja.',
  ],
  [
    strong('d. Kis értékű követelések.'),
    ' A Jogvitát ehelyett a lakóhelye szerinti, kis értékű ügyekben eljáró bíróság elé is viheti, ha megfelel annak feltételeinek.',
  ],
  [
    strong(
      'e. HATÁRIDŐ. A JOGSZABÁLYOK ÁLTAL MEGENGEDETT MÉRTÉKBEN AZ IGÉNYT ATTÓL A NAPTÓL SZÁMÍTOTT EGY ÉVEN BELÜL KELL ÉRVÉNYESÍTENI, AMIKOR EZ ELŐSZÖR LEHETSÉGES VOLT. EZUTÁN AZ IGÉNY NEM ÉRVÉNYESÍTHETŐ.',
    ),
  ],
  [
    strong(
      'f. A CSOPORTOS ELJÁRÁSOK KIZÁRÁSA. MINDEN JOGVITÁT EGYÉNILEG KELL ELBÍRÁLNI. SEM ÖN, SEM MI NEM INDÍTHATUNK CSOPORTOS VAGY KÉPVISELETI PERT VAGY VÁLASZTOTTBÍRÓSÁGI ELJÁRÁST, ÉS NEM CSATLAKOZHATUNK ILYENHEZ.',
    ),
  ],
  [
    strong('g. Szabályok és eljárás.'),
    ' Az eljárásra a választottbírósági intézmény ',
    links.arbitration,
    ' címen közzétett fogyasztói szabályai irányadók, amennyiben összhangban állnak e ponttal.',
  ],
  [
    strong('h. Az eljárás megindítása.'),
    ' Töltse ki az itt található kérelmet: ',
    links.arbitration,
    '. Egy példányt nekünk, egyet pedig az intézmény ',
    links.arbitration,
    ' címen megjelölt irodájának küldjön el (a benyújtási díjjal együtt).',
  ],
  [
    strong('i. Tárgyalások.'),
    ' A tárgyalás telefonon vagy videón, illetve, ha a választottbíró szükségesnek tartja, személyesen, az Ön lakóhelyének közelében zajlik. A felek megállapodhatnak az iratok alapján történő döntésben.',
  ],
  [
    strong('j. Díjak.'),
    ' Az intézmény és a választottbíró díját mi fizetjük, és megtérítjük a benyújtási díját, kivéve, ha a választottbíró az Ön igényét nyilvánvalóan alaptalannak találja.',
  ],
  [
    strong('k. Utolsó ajánlatunkat meghaladó ítélet.'),
    ' Ha a választottbíró utolsó írásbeli ajánlatunknál többet ítél meg Önnek, a megítélt összeg és 1000 USA-dollár közül a magasabbat fizetjük meg.',
  ],
  [
    strong('l. Ügyvédi díjak.'),
    ' A 10.k pont esetében észszerű ügyvédi díjait is megfizetjük. A mieinket nem követeljük Öntől, kivéve, ha a választottbíró az Ön igényét nyilvánvalóan alaptalannak találja.',
  ],
  [
    strong('m. Kimaradás.'),
    ' E pont alkalmazását a megállapodás első elfogadásától számított 30 napon belül hozzánk intézett írásbeli nyilatkozattal kizárhatja. A megállapodás többi része ekkor is hatályban marad.',
  ],
  [
    strong('n. Részleges érvénytelenség.'),
    ' Ha a 10.f pont egy Jogvitában nem érvényesíthető, azt bíróság dönti el. Ha e pont más része nem érvényesíthető, a többi továbbra is alkalmazandó.',
  ],
  [strong('11. KORMÁNYZATI FELHASZNÁLÓK')],
  [
    'A Szolgáltatások magánforrásból fejlesztett kereskedelmi szoftvernek minősülnek. Az Egyesült Államok és bármely más állam szervei csak azokat a jogokat kapják, amelyeket e megállapodás minden felhasználónak biztosít.',
  ],
  [strong('12. EXPORTELLENŐRZÉS')],
  [
    'Be kell tartania a Szolgáltatásokra vonatkozó export- és szankciós jogszabályokat. Nem használhatja őket olyan országban, és nem adhatja át olyan országnak vagy személynek, amelyre nézve e jogszabályok ezt tiltják.',
  ],
  [strong('13. KÁRTALANÍTÁS')],
  [
    'A jogszabályok által megengedett mértékben megtéríti nekünk harmadik felek azon igényeit, az észszerű jogi költségekkel együtt, amelyek abból erednek, hogy a Szolgáltatások használata során megsértette e megállapodást vagy a jogszabályokat.',
  ],
  [strong('14. MEGSZŰNÉS')],
  [
    'A megállapodást bármikor megszüntetheti, ha letiltja alkalmazásait, és felhagy a Szolgáltatások használatával. Hozzáférését felfüggeszthetjük vagy megszüntethetjük, ha megszegi a megállapodást, vagy ha a Szolgáltatásokat beszüntetjük.',
  ],
  ['A megállapodással együtt engedélye is megszűnik. A 2., 5., 8–10., 13., 14. és 17. pont továbbra is alkalmazandó.'],
  [strong('15. NYÍLT FORRÁSKÓDÚ ÖSSZETEVŐK')],
  [
    'A Szolgáltatások saját licenccel rendelkező nyílt forráskódú szoftvert tartalmaznak. Ha egy ilyen licenc több jogot ad Önnek, mint e megállapodás, a licenc az irányadó.',
  ],
  [strong('16. TÁMOGATÁS ÉS VISSZAJELZÉS')],
  [
    'A Szolgáltatásokhoz itt talál segítséget: ',
    links.support,
    '. Más gyártó alkalmazásával forduljon annak gyártójához. A nekünk küldött ötleteket és visszajelzéseket szabadon és ellenérték nélkül felhasználhatjuk.',
  ],
  [strong('17. ÁLTALÁNOS RENDELKEZÉSEK')],
  [
    'Ez a köztünk a Szolgáltatásokról létrejött teljes megállapodás. Ha egy része nem érvényesíthető, a többi hatályban marad. Valamely jog gyakorlásának elmulasztása nem jelent joglemondást. A megállapodást Ön nem ruházhatja át; mi jogutódunkra átruházhatjuk. Székhelyünk joga irányadó rá, ami nem fosztja meg Önt a lakóhelye szerinti kógens jog védelmétől.',
  ],
  ['Utolsó frissítés: 2018. július'],
];
